#pragma once
#include "combat_engine/creation/CombatContext.h"
#include "combat_engine/recording/CombatResult.h"
#include "model/heroes/Combatant.h"
#include "model/map/Island.h"
#include "model/platform/Payment.h"
#include "model/player/PlayerProfile.h"
#include "model/resources/Loot.h"
#include "model/rewards/Gifts.h"
#include "model/store/Merchant.h"

namespace Korvane::Sandbox {
using namespace Model;

struct GameData;

/// The player's account on the cloud platform.
struct PlatformAccount {
    std::string PlayerId, RefreshToken, AccessToken;
    Payment::Wallet Wallet;
};
BOOST_DESCRIBE_STRUCT(PlatformAccount, (), (PlayerId, RefreshToken, AccessToken, Wallet))

/// Daily counters. Map nodes use the UTC date, everything else the player's local date.
struct DayCounters {
    OrderedMap<std::string, int> Plays, Resets; // by map node
    OrderedMap<std::string, int> Exchanges;     // by resource
    OrderedMap<std::string, std::int64_t> Quests;
    std::vector<std::string> ClaimedQuests;
    OrderedMap<int, GiftClaimedAt> Gifts;
};
BOOST_DESCRIBE_STRUCT(DayCounters, (), (Plays, Resets, Exchanges, Quests, ClaimedQuests, Gifts))

/// Battle pass progress for one month.
struct SeasonCounters {
    std::int64_t Score = 0;
    std::vector<int> FreeClaims, PremiumClaims;
    bool HasPass = false; // set by `SettleDates`
};
BOOST_DESCRIBE_STRUCT(SeasonCounters, (), (Score, FreeClaims, PremiumClaims, HasPass))

struct LootHistory {
    OrderedMap<std::string, int> Misses; // consecutive rolls without the item, for pity
    std::vector<ClaimedItem> Claimed;    // one-time items already granted
};
BOOST_DESCRIBE_STRUCT(LootHistory, (), (Misses, Claimed))

/// The player's scoring balance at the start of an event instance, less what was won in it before it was left.
struct EventStart {
    DateTime Run;
    std::int64_t Balance = 0;
};
BOOST_DESCRIBE_STRUCT(EventStart, (), (Run, Balance))

/// An event instance that the player has left. With another date it may be the current one again.
struct LeftEvent {
    std::string EventId;
    DateTime End;
    std::int64_t Score = 0;
    bool IsRewarded = false;
};
BOOST_DESCRIBE_STRUCT(LeftEvent, (), (EventId, End, Score, IsRewarded))

struct StartedBattle {
    Combat::CombatContext Context;
    std::vector<std::shared_ptr<PlayerCombatant>> Heroes; // snapshot at the start
    std::optional<Combat::CombatResult> Result;           // once it is won
};
BOOST_DESCRIBE_STRUCT(StartedBattle, (), (Context, Heroes, Result))

/// The persisted player data.
struct PlayerState {
    static constexpr int CurrentVersion = 1;

    int Version = CurrentVersion;
    DateTime CreatedAt;
    std::string DataHash; // of the game data that the client has read
    int Seed = 0, Rolls = 0;
    std::string Bearer;
    PlatformAccount Platform;

    PlayerProfile Profile;
    OrderedMap<std::string, PlayerResource> Resources; // only those that have ever changed
    std::vector<PlayerCombatant> Combatants;
    std::vector<PlayerTeam> Teams;
    OrderedMap<std::string, MapNodeResolved> Nodes;

    OrderedMap<std::string, DayCounters> Days;       // by date
    OrderedMap<std::string, SeasonCounters> Seasons; // by the first day of the month
    OrderedMap<std::string, PlayerMerchant> Merchants;
    LootHistory Loot;
    OrderedMap<std::string, EventStart> Events;    // the current instances
    OrderedMap<std::string, LeftEvent> LeftEvents; // by event and start
    std::vector<StartedBattle> Battles;            // the newest last
};
BOOST_DESCRIBE_STRUCT(PlayerState, (),
                      (Version, CreatedAt, DataHash, Seed, Rolls, Bearer, Platform, Profile, Resources, Combatants,
                       Teams, Nodes, Days, Seasons, Merchants, Loot, Events, LeftEvents, Battles))

/// The player as the rules see it. A modifying rule works on a copy, so an exception leaves the stored player
/// unchanged.
struct Player : PlayerState {
    const GameData* Data = nullptr;
    std::vector<std::string> AffectedResourceIds; // changed by the current request
};

} // namespace Korvane::Sandbox
