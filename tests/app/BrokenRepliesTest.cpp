#include "client/platform/vantor/Dialogs.h"
#include "client/services/battlepass/BattlePassService.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/resources/PlayerResourceService.h"
#include "client/services/roster/ICharacterService.h"
#include "client/services/roster/TeamService.h"
#include "common/json/Json.h"
#include "engine/frame/World.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/MapNodeClient.h"
#include "gateway/clients/PlayerClients.h"
#include "gateway/clients/RewardClients.h"
#include "tests/client/HandPlayer.h"
#include "tests/client/Navigator.h"
#include <ranges>
#include <regex>
#include <set>

namespace Korvane::Client {
using namespace testing;

namespace {

/// A start by a player who has accepted the terms.
struct AcceptedStart : App {
    AcceptedStart(const TempFolder& data, const Sandbox::LocalGateway& gateway) : App(data, gateway) {
        Vantor::TosDialog::Accept("en-US");
    }

    bool ShowsAFailure() {
        return IsOpen(UiId::ConnectionError) || IsOpen(UiId::GenericDialog) ||
               Sees("Failed to connect. Try again later...");
    }
    void WaitForTheOutcome() {
        WaitUntil("the game has started or says what is wrong",
                  [this] { return ShowsAFailure() || !IsOpen(UiId::InitialLoadingOverlay); });
    }
};

struct BrokenReplies : Installation {
    /// The paths that a first and a later start ask for.
    std::set<std::string> StartUpPaths() {
        for (int run = 0; run < 2; ++run) AcceptedStart(data, gateway).WaitForTheOutcome();
        std::set<std::string> paths;
        for (const auto& request : gateway.Requests()) paths.insert(request.substr(request.find(' ') + 1));
        return paths;
    }

    /// Starts a new installation once with the reply spoiled, and again with a sound gateway.
    void ExpectRecovery(const std::string& path, const std::function<void()>& spoil) {
        SCOPED_TRACE(path);
        const TempFolder installation;
        const auto& folder = path.ends_with("restore") ? data : installation; // only a later start restores
        spoil();
        {
            AcceptedStart spoiled(folder, gateway);
            spoiled.WaitForTheOutcome();
            spoiled.failures.Take();
        }
        gateway.Rewrite(path, nullptr);
        gateway.Fail(path, {.times = 0});
        AcceptedStart sound(folder, gateway);
        sound.WaitForTheOutcome();
        EXPECT_FALSE(sound.ShowsAFailure());
        sound.See("MainScreen");
    }

    void ExpectRecoveryFromEach(const std::function<std::string(std::string)>& rewrite) {
        const auto paths = StartUpPaths();
        EXPECT_THAT(paths, IsSupersetOf({"auth", "configs", "player/teams", "platform/session/1/sessions/restore"}));
        for (const auto& path : paths) ExpectRecovery(path, [&] { gateway.Rewrite(path, rewrite); });
    }
};

} // namespace

TEST_F(BrokenReplies, Null) {
    ExpectRecoveryFromEach([](auto) { return "null"; });
}

TEST_F(BrokenReplies, ListOfNull) {
    ExpectRecoveryFromEach([](auto) { return "[null]"; });
}

TEST_F(BrokenReplies, EmptyObject) {
    ExpectRecoveryFromEach([](auto) { return "{}"; });
}

TEST_F(BrokenReplies, FirstHalf) {
    ExpectRecoveryFromEach([](const std::string& body) { return body.substr(0, body.size() / 2); });
}

TEST_F(BrokenReplies, ServerError) {
    for (const auto& path : StartUpPaths()) ExpectRecovery(path, [&] { gateway.Fail(path, {.times = 99}); });
}

/// What can be wrong with a reply: it is of another kind, or it is empty, or lacks a member.
static std::vector<std::string> SpoiledFormsOf(const std::string& body) {
    const auto reply = json::parse(body);
    const auto* members = reply.if_object();
    if (!members) return {"null", "{}", "[{}]"};
    std::vector<std::string> forms{"[]", "{}"};
    for (const auto& member : *members) {
        auto rest = *members;
        rest.erase(member.key());
        if (!rest.empty()) forms.push_back(json::serialize(rest));
    }
    return forms;
}

/// Among the taps of an errand: whatever leads back to the hub.
static constexpr const char* Home = "home";

/// The taps of an errand, which begins in the hub. Each run plays it with the same player.
struct BrokenReplyToAnErrand : TestWithParam<std::vector<std::string>> {
    const TempFolder saves;

    static Sandbox::NewPlayer Player() {
        auto player = Sandbox::NewPlayer().Level(10).Finished("meadow_06").Has("collectable_player_xp", 995);
        for (const auto* resource : {"currency_soft", "currency_hard", "energy_campaign", "item_xp_potion",
                                     "token_bram", "token_fenna", "token_mogga", "token_drubb", "ascension_catalyst"})
            player.Has(resource, 2000);
        for (const auto* kind : {"color_green", "color_blue", "color_yellow", "color_red", "color_purple", "race_elf",
                                 "race_human", "race_orc", "role_tank", "role_damage", "role_support"})
            player.Has(std::string("ascension_") + kind, 200);
        return player;
    }

    /// Wins a battle that the taps have begun, or plays it until a dialog says that something is wrong.
    static void WinBattle(AcceptedStart& app) {
        const HandPlayer hand{app};
        app.WaitUntil(
            "the battle is over",
            [&] {
                if (HandPlayer::CanAct()) hand.PlayAnyCard();
                return !App::IsOpen(UiId::CombatHybrid) || HandPlayer::IsOver() || app.ShowsAFailure();
            },
            600);
    }

    /// Returns the paths that the errand has asked for, with a wildcard for each id. `inspect` sees the game at the
    /// end, with a sound gateway.
    std::set<std::string> Run(const std::string& spoiledPath = "",
                              const std::function<std::string(std::string)>& rewrite = nullptr,
                              const std::function<void(AcceptedStart&)>& inspect = nullptr) const {
        const TempFolder data;
        const auto save = data.path / "player.json", firstSave = saves.path / "player.json";
        if (exists(firstSave)) copy_file(firstSave, save);
        Sandbox::LocalGateway gateway({.stateFile = save, .seed = 1, .player = Player()});
        AcceptedStart app(data, gateway);
        app.WaitFor(UiId::MainScreen);
        app.Wait(1);
        if (!exists(firstSave)) copy_file(save, firstSave);
        const auto before = std::ssize(gateway.Requests());
        if (rewrite) gateway.Rewrite(spoiledPath, rewrite);
        try {
            for (const auto& path : GetParam()) path == Home ? Navigator{app}.GoHome() : Navigator{app}.Tap(path);
            WinBattle(app);
        } catch (const std::runtime_error& stuck) { // the reply has ended the session
            EXPECT_TRUE(rewrite) << stuck.what();
        }
        app.Wait(3);
        app.failures.Take();
        static const std::regex id("[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}");
        std::set<std::string> paths;
        for (const auto& request : gateway.Requests() | std::views::drop(before))
            if (!request.contains("/analytics/"))
                paths.insert(std::regex_replace(request.substr(request.find(' ') + 1), id, "*"));
        gateway.Rewrite(spoiledPath, nullptr);
        if (inspect) inspect(app);
        return paths;
    }
};

TEST_P(BrokenReplyToAnErrand, CrashesNothing) {
    static std::set<std::string> spoiledPaths; // each in one errand only
    const auto paths = Run();
    EXPECT_FALSE(paths.empty());
    for (const auto& path : paths) {
        if (!spoiledPaths.insert(path).second) continue;
        for (std::size_t form = 0, forms = 1; form < forms; ++form)
            Run(path, [&](const std::string& body) {
                const auto spoiled = SpoiledFormsOf(body);
                forms = std::max(forms, spoiled.size());
                return form < spoiled.size() ? spoiled[form] : body; // a later reply may be shorter
            });
    }
}

/// Returns to the hub, and compares what the client knows of the player with what the gateway has stored. There is no
/// way back from a session that has ended.
static void ExpectTheGatewaysStateOrTheEnd(AcceptedStart& app) {
    if (app.Sees("Reconnect")) app.Tap("Reconnect");
    if (app.IsOpen(UiId::ConnectionError)) return;
    Navigator{app}.GoHome();
    app.Wait(1);

    const auto& gateway = GetService<Gateway::ApiGatewayClient>();
    for (const auto& balance : app.Await(gateway.PlayerResources().GetPlayerResourcesAsync())) {
        const auto known = GetService<PlayerResourceService>().Get(balance->ResourceId);
        EXPECT_EQ(known ? known->Amount : 0, balance->Amount) << balance->ResourceId;
    }
    for (const auto& hero : app.Await(gateway.PlayerCombatants().GetPlayerCombatantsAsync()))
        EXPECT_EQ(ToJson(GetService<ICharacterService>().Get(hero->CharacterId)->PlayerCombatant.Value()),
                  ToJson(hero));
    for (const auto& team : app.Await(gateway.PlayerTeam().GetAsync()))
        EXPECT_EQ(ToJson(app.Await(GetService<TeamService>().Get(team->Id))->Team()), ToJson(team));

    auto& nodes = GetService<MapNodeService>();
    app.Await(nodes.UpdateCountsOfNewDayAsync()); // as each screen does before the player can use a place
    for (const auto& finished : app.Await(gateway.MapNode().GetAllResolvedAsync()))
        EXPECT_EQ(ToJson(nodes.Get(finished->MapNodeId)->Resolved), ToJson(finished));
    for (const auto& [id, plays] : app.Await(gateway.MapNode().GetAllDailyCountsAsync()))
        if (const auto& node = *nodes.Get(id); node.Blueprint->DailyLimit)
            EXPECT_EQ(node.RemainingDailyCount.Value(), *node.Blueprint->DailyLimit - plays) << id;

    EXPECT_EQ(ToJson(GetService<IPlayerProfileService>().Model().PlayerProfile.Value()),
              ToJson(app.Await(gateway.PlayerProfile().GetPlayerProfileAsync())));
    auto& pass = GetService<BattlePassService>();
    app.Await(pass.LoadAsync()); // as its screen does
    EXPECT_EQ(pass.GetScore(), app.Await(gateway.BattlePass().GetScoreAsync()));
    for (const bool premium : {false, true})
        EXPECT_EQ(pass.GetCollectedRewards(premium), app.Await(gateway.BattlePass().GetAllClaimedAsync(premium)));
}

TEST_P(BrokenReplyToAnErrand, EndsTheSessionOrHidesNothingWhenItIsLost) {
    for (const auto& path : Run("", nullptr, ExpectTheGatewaysStateOrTheEnd)) {
        SCOPED_TRACE(path);
        const auto loseOnce = [isLost = false](std::string body) mutable {
            return std::exchange(isLost, true) ? body : "";
        };
        Run(path, loseOnce, ExpectTheGatewaysStateOrTheEnd);
    }
}

using Taps = std::vector<std::string>;
INSTANTIATE_TEST_SUITE_P(, BrokenReplyToAnErrand,
                         Values(Taps{"HeroesButton", "Unlock"}, Taps{"HeroesButton", "HeroCard", "LevelUpButton"},
                                Taps{"HeroesButton", "HeroCard", "PromoteButton"},
                                Taps{"HeroesButton", "HeroCard", "MasteryButton", "RankUpButton"},
                                Taps{"ShopButton", "GiftsTab", "GiftsStall/Free"},
                                Taps{"ShopButton", "WickerTab", "WickerStall/Tiles/#0", "Buy"},
                                Taps{"ShopButton", "WickerTab", "WickerStall/Refresh"},
                                Taps{"ShopButton", "SunbeadsTab", "SunbeadsStall/Tiles/#0"},
                                Taps{"GachaButton", "WardrobeGacha/Open", "Buy"}, Taps{"PassButton", "Activate", "Buy"},
                                Taps{"LeaderboardButton"}, Taps{"ProfileButton"}, Taps{"Energy", "Buy"},
                                Taps{"Events", "GoButton", "BATTLE", "Ready"},
                                Taps{"PlayButton", "meadow_01", "AutoBattle", "Fight", Home, "QuestsButton", "Collect"},
                                Taps{"PlayButton", "meadow_01", "Start", "Slots/#0", "Slots/#1"},
                                Taps{"PlayButton", "meadow_01", "Start", "Ready"}));

TEST_F(BrokenReplies, GameDataThatEndsTheStartIsNotKept) {
    StartUpPaths(); // from now on the platform no longer asks for a flush of the cache
    const TempFolder installation;
    gateway.Rewrite("node",
                    [](const std::string& body) { return json::serialize(json::array{json::parse(body).at(0)}); });
    {
        AcceptedStart spoiled(installation, gateway);
        spoiled.WaitForTheOutcome();
        EXPECT_TRUE(spoiled.ShowsAFailure());
        EXPECT_THAT(spoiled.failures.Take(), Contains(HasSubstr("Could not find model with id")));
    }
    gateway.Rewrite("node", nullptr);
    AcceptedStart sound(installation, gateway);
    sound.WaitForTheOutcome();
    EXPECT_FALSE(sound.ShowsAFailure());
}

TEST_F(BrokenReplies, IncompleteGameDataIsNotKept) {
    StartUpPaths();
    const auto asksForChangesOnly = [&](const TempFolder& installation) {
        bool partial = false;
        gateway.Rewrite("abilities", [&](const std::string& body) { return partial = body == "[]", body; });
        AcceptedStart(installation, gateway).WaitForTheOutcome();
        gateway.Rewrite("abilities", nullptr);
        return partial;
    };
    EXPECT_TRUE(asksForChangesOnly(data)) << "complete data is kept";
    for (const auto* path : {"abilities", "characters", "dungeons", "islands", "loottables", "resources"}) {
        const TempFolder installation;
        gateway.Rewrite(path,
                        [](const std::string& body) { return json::serialize(json::array{json::parse(body).at(0)}); });
        {
            AcceptedStart spoiled(installation, gateway);
            spoiled.WaitForTheOutcome();
            spoiled.failures.Take();
        }
        gateway.Rewrite(path, nullptr);
        EXPECT_FALSE(asksForChangesOnly(installation)) << path;
    }
}

TEST_F(BrokenReplies, AFailureOutsideARequestIsShownInADialog) {
    for (const auto& [teams, message] : {std::pair(0u, "The player has no team"), {2u, "Several teams have the id"}}) {
        gateway.Rewrite("player/teams", [count = teams](const std::string& body) {
            return json::serialize(json::array(count, json::parse(body).at(0)));
        });
        AcceptedStart app(data, gateway);
        app.WaitFor("Quit");
        app.Wait(0.6);
        app.Picture("start-failure");
        bool hasQuit = false;
        const auto watching = app.world.Quit.Subscribe([&] { hasQuit = true; });
        app.Tap("Quit");
        app.Wait(0.1);
        EXPECT_TRUE(hasQuit);
        EXPECT_THAT(app.failures.Take(), ElementsAre(HasSubstr(message)));
    }
}

} // namespace Korvane::Client
