#include "model/events/Event.h"
#include "model/map/Unlocking.h"
#include "model/player/PlayerProfile.h"
#include "model/resources/BalanceUpdater.h"
#include "model/rewards/BattlePass.h"
#include "tests/model/GameData.h"
#include <gtest/gtest.h>

using namespace Korvane::Model;
using std::chrono::hours, std::chrono::minutes;

namespace {

struct OnePlayer : ResourceCapResolverBase {
    PlayerProfile player;
    std::shared_ptr<const PlayerProfile> GetPlayer(const Guid&) const override {
        return std::make_shared<PlayerProfile>(player);
    }
};

const GameData<Resource> Resources(R"([
    {"Id":"energy","RechargeRate":5,"RechargeAmount":1,"DefaultCap":50},
    {"Id":"dew","RechargeRate":60,"RechargeAmount":3},
    {"Id":"daily","ResetRate":"Daily"},
    {"Id":"monthly","ResetRate":"Monthly"},
    {"Id":"hourly","ResetRate":"Hourly"},
    {"Id":"daily_energy","ResetRate":"Daily","RechargeRate":60,"RechargeAmount":1,"DefaultCap":50},
    {"Id":"plain","DefaultCap":50}])");

std::string Text(const std::optional<DateTime>& time) { return time ? time->ToString() : ""; }

} // namespace

TEST(BalanceUpdater, UpdatesBalancesInThePlayersLocalTime) {
    struct Case {
        const char *now, *resource;
        std::int64_t amount;
        const char *modifiedAt, *lastRecharge;
        int utcOffset;
        std::int64_t newAmount;
        const char* newLastRecharge;
    };
    const Case cases[] = {
        {"2026-05-01T10:02:00Z", "energy", 5, "2026-05-01T06:00:00Z", "2026-05-01T07:00:00Z", 0, 41,
         "2026-05-01T10:00:00Z"},
        // Without a recharge so far, the last change counts.
        {"2026-05-01T10:02:59Z", "energy", 5, "2026-05-01T09:58:00Z", "", 0, 5, "2026-05-01T09:58:00Z"},
        // The cap is 50 + level 7; a balance above it is kept.
        {"2026-05-01T10:02:00Z", "energy", 5, "2024-02-29T10:02:00Z", "", 0, 57, "2026-05-01T10:02:00Z"},
        {"2026-05-01T10:02:00Z", "energy", 60, "2026-05-01T06:00:00Z", "2026-05-01T07:00:00Z", 0, 60, ""},
        // From leap day to the next year, without a cap.
        {"2025-01-01T00:30:00Z", "dew", 1, "2024-02-29T23:00:00Z", "", 0, 1 + 3 * (306 * 24 + 1),
         "2025-01-01T00:00:00Z"},
        // A time in the future counts as now.
        {"2026-05-01T10:00:00Z", "energy", 5, "2026-05-01T11:00:00Z", "", 0, 5, "2026-05-01T10:00:00Z"},
        {"2026-05-01T10:00:00Z", "energy", 5, "2026-04-01T11:00:00Z", "2026-05-09T11:00:00Z", 0, 5,
         "2026-05-01T10:00:00Z"},
        {"2026-05-01T10:00:00Z", "plain", 5, "2025-05-01T11:00:00Z", "", 0, 5, ""},

        // At 03:29 in UTC it is still yesterday for the player three and a half hours behind.
        {"2026-03-01T03:29:00Z", "daily", 9, "2026-02-28T03:30:00Z", "", -210, 9, ""},
        {"2026-03-01T03:30:00Z", "daily", 9, "2026-03-01T03:29:59Z", "", -210, 0, ""},
        {"2026-12-31T10:00:00Z", "monthly", 9, "2026-12-31T09:59:00Z", "", 14 * 60, 0, ""},
        {"2026-12-31T09:59:00Z", "monthly", 9, "2026-12-01T00:00:00Z", "", 14 * 60, 9, ""},
        {"2026-05-01T10:30:00Z", "hourly", 9, "2026-05-01T10:29:00Z", "", 330, 0, ""},
        {"2026-05-01T10:29:00Z", "hourly", 9, "2026-05-01T09:30:00Z", "", 330, 9, ""},
        // Recharging restarts at the reset time.
        {"2026-05-02T02:10:00Z", "daily_energy", 9, "2026-05-01T01:00:00Z", "2026-05-01T23:50:00Z", 0, 2,
         "2026-05-02T02:00:00Z"},
    };
    OnePlayer players;
    players.player.Level = 7;
    const BalanceUpdater updater(Resources, players);
    for (const auto& c : cases) {
        SCOPED_TRACE(std::string(c.resource) + " at " + c.now);
        const FrozenTime now(c.now);
        players.player.UtcOffset = c.utcOffset;
        const auto balance = std::make_shared<PlayerResource>();
        balance->ResourceId = c.resource;
        balance->Amount = c.amount;
        balance->ModifiedAt = DateTime::Parse(c.modifiedAt);
        if (*c.lastRecharge) balance->LastRecharge = DateTime::Parse(c.lastRecharge);

        EXPECT_EQ(updater.Update(balance), balance);
        EXPECT_EQ(balance->Amount, c.newAmount);
        EXPECT_EQ(Text(balance->LastRecharge), c.newLastRecharge);
    }
    EXPECT_THROW(updater.Update(nullptr), ArgumentNullException);
    EXPECT_THROW(updater.Update(std::make_shared<PlayerResource>()), ItemNotFoundException);
}

TEST(BattlePass, IsFoundByMonth) {
    struct Passes : GameData<BattlePass>, IReadOnlyBattlePassRepository {
        using GameData::GameData;
        void Update() const override {}
    };
    const Passes data(R"([{"Id":"a","ValidFor":{"Year":2024,"Month":1}},{"Id":"b","ValidFor":{"Year":2024,"Month":2}},
        {"Id":"c","ValidFor":{"Year":2025,"Month":2}},{"Id":"d","ValidFor":{"Year":2024,"Month":2}}])");
    const IReadOnlyBattlePassRepository& passes = data;
    EXPECT_EQ(passes.Get(DateTime(2024, 2, 29, 23, 59, 59)), passes.Get("b"));
    EXPECT_EQ(passes.Get(DateTime(2024, 3, 1)), nullptr);
}

TEST(BattlePass, OwnershipEndsWithThePlayersLocalMonth) {
    PlayerProfile player;
    const FrozenTime now("2026-12-31T23:00:00Z");
    EXPECT_FALSE(OwnsBattlePass(player));
    player.BattlePassSeason = DateTime(2026, 12, 1);
    EXPECT_TRUE(OwnsBattlePass(player));
    player.UtcOffset = 14 * 60;
    EXPECT_EQ(GetLocalTime(player), DateTime(2027, 1, 1, 13));
    EXPECT_FALSE(OwnsBattlePass(player));
}

TEST(Unlocking, ComputesTheActiveTimeWindow) {
    struct Case {
        const char *requirement, *finishedAt, *now;
        UnlockStatus status;
        const char *start, *end;
    };
    using enum UnlockStatus;
    const Case cases[] = {
        {"{}", "", "2026-05-01", Active, "", ""},
        {R"({"DungeonPlayed":"d"})", "", "2026-05-01", NotStarted, "", ""},
        {R"({"DungeonPlayed":"","ActiveHours":5})", "", "2026-05-01", Active, "", ""},
        {R"({"DungeonPlayed":"d","DungeonPlayedHoursDelay":48})", "2024-02-28T12:00:00", "2024-03-01T11:59:59",
         NotStarted, "2024-03-01T12:00:00", ""},
        {R"({"DungeonPlayed":"d","DungeonPlayedHoursDelay":48})", "2024-02-28T12:00:00", "2024-03-01T12:00:00", Active,
         "2024-03-01T12:00:00", ""},
        // The later of the two begins the hours in which it is open.
        {R"({"DungeonPlayed":"d","DateTimeMustHavePassed":"2026-12-31T22:00:00","ActiveHours":3})",
         "2026-12-30T00:00:00", "2027-01-01T00:59:59", Active, "2026-12-31T22:00:00", "2027-01-01T01:00:00"},
        {R"({"DungeonPlayed":"d","DateTimeMustHavePassed":"2026-12-31T22:00:00","ActiveHours":3})",
         "2026-12-31T23:00:00", "2027-01-01T02:00:00", Ended, "2026-12-31T23:00:00", "2027-01-01T02:00:00"},
        {R"({"DateTimeMustHavePassed":"2026-05-01T00:00:00","ActiveHours":0})", "", "2099-01-01", Active,
         "2026-05-01T00:00:00", ""},
        {R"({"DateTimeMustHavePassed":"2026-05-01T00:00:00","ActiveHours":4294967295})", "", "2099-01-01", Active,
         "2026-05-01T00:00:00", "9999-12-31T23:00:00"},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(std::string(c.requirement) + " at " + c.now);
        const FrozenTime now(c.now);
        MapNodeResolved finished;
        if (*c.finishedAt) finished.CreatedAt = DateTime::Parse(c.finishedAt);
        const auto details = UnlockCalculator().GetUnlockDetails(FromJson<UnlockRequirement>(c.requirement),
                                                                 *c.finishedAt ? &finished : nullptr);
        EXPECT_EQ(details.CurrentStatus, c.status);
        EXPECT_EQ(Text(details.StartTime), c.start);
        EXPECT_EQ(Text(details.EndTime), c.end);
    }
}

TEST(Events, OngoingIncludesStartAndExcludesEnd) {
    const GameData<EventInstance, Guid> runs(R"([
        {"Id":"00000001-0000-0000-0000-000000000000","EventId":"over","Start":"2026-04-01","End":"2026-05-01"},
        {"Id":"00000002-0000-0000-0000-000000000000","EventId":"begins","Start":"2026-05-01","End":"2026-06-01"},
        {"Id":"00000003-0000-0000-0000-000000000000","EventId":"later","Start":"2026-05-02","End":"2026-06-01"}])");
    const FrozenTime now("2026-05-01T00:00:00Z");
    const auto ongoing = EventInstanceHelper::Ongoing(runs.GetAll());
    ASSERT_EQ(ongoing.size(), 1u);
    EXPECT_EQ(ongoing[0]->EventId, "begins");
}
