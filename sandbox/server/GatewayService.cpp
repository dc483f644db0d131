#include "common/checks/Signature.h"
#include "common/errors/Log.h"
#include "common/http/JsonClient.h"
#include "common/tasks/Clock.h"
#include "model/player/Auth.h"
#include "sandbox/rules/Find.h"
#include "sandbox/rules/dungeons/Battles.h"
#include "sandbox/rules/dungeons/Events.h"
#include "sandbox/rules/dungeons/Map.h"
#include "sandbox/rules/dungeons/Replay.h"
#include "sandbox/rules/economy/Balances.h"
#include "sandbox/rules/economy/Rewards.h"
#include "sandbox/rules/economy/Shop.h"
#include "sandbox/rules/player/Heroes.h"
#include "sandbox/rules/player/Profile.h"
#include "sandbox/server/Services.h"
#include <ranges>

namespace Korvane::Sandbox {
using namespace Combat;

// ---- sign-in and game data ----------------------------------------------------------------------------------------

static std::array<int, 4> ReadVersion(const std::string& text) {
    std::array<int, 4> parts{};
    std::sscanf(text.c_str(), "%d.%d.%d.%d", &parts[0], &parts[1], &parts[2], &parts[3]);
    return parts;
}

static int ReadUtcOffset(const AppEnv& appEnv) {
    try {
        return GetUtcOffsetInMinutes(appEnv);
    } catch (const ArgumentException& failure) {
        throw RequestError(400, "ArgumentException", failure.what());
    }
}

/// Every sign-in maps to the single player.
static AuthResponse SignIn(Backend& backend, const AuthRequest& request) {
    if (request.AccessToken.empty()) throw Missing("AccessToken");
    if (!request.AppEnv) throw Missing("AppEnv");
    const int utcOffset = ReadUtcOffset(*request.AppEnv);
    if (!ConstantTimeEquals(request.AccessToken, backend.Players.Current()->Platform.AccessToken)) throw Unauthorized();
    if (ReadVersion(request.AppEnv->ClientVersion) < ReadVersion(backend.Options.minimumClientVersion))
        throw Forbidden("Please update the app.");
    return backend.Players.Update([&](Player& player) -> AuthResponse {
        player.Profile.UtcOffset = utcOffset;
        SettleDates(player);
        SettleExperience(player);
        if (player.Teams.empty()) AddTeam(player); // without one the client can't start
        SettleEvents(player);
        return {{}, player.Bearer, player.Platform.RefreshToken};
    });
}

/// The items in JSON, or only those that are newer than the date. A date in the future comes from a time when the clock
/// was ahead, and of what was read then, anything may be wrong now.
static HttpReply Serve(const json::array& items, const Date& createdAfter) {
    if (!createdAfter || *createdAfter > DateTimeProvider::UtcNow()) return {.Body = json::serialize(items)};
    json::array newer;
    for (const auto& item : items)
        if (LastModifiedOf(item) > *createdAfter) newer.push_back(item);
    return {.Body = json::serialize(newer)};
}
template <class T> static HttpReply Serve(const std::vector<T>& records, const Date& createdAfter) {
    json::value items;
    WriteJson(records, items);
    return Serve(items.get_array(), createdAfter);
}

static HttpReply GetGameData(Backend& backend, const std::string& resource, const Date& createdAfter) {
    const auto* items = backend.Data->Served.Get(resource);
    if (!items) throw NotFound("Path", resource);
    // A full read means that the client has the current game data: see the platform's GetConfiguration.
    if (resource == "abilities" && !createdAfter)
        backend.Players.Update([](Player& player) { return player.DataHash = player.Data->Hash; });
    return Serve(*items, createdAfter);
}

// ---- battles ------------------------------------------------------------------------------------------------------

template <class Recording> static CombatResult Resolve(Backend& backend, const Recording& recording) {
    const auto player = backend.Players.Current();
    const auto& battle = GetBattle(*player, recording.Signature);
    if (battle.Result) return *battle.Result;
    int rating = 0;
    try {
        rating = Replay(*backend.Data, battle, recording); // slow, so outside the lock
    } catch (const InvalidOperationException&) {
        LogFailure("a recorded battle in " + battle.Context.DungeonId, std::current_exception());
        // The client may have the game data of another version, as after a move of this save alone. Its next start
        // reads it anew: see the platform's GetConfiguration.
        backend.Players.Update([](Player& player) { return player.DataHash = ""; });
        throw RequestError(400, "InvalidOperationException", "Recorded battle does not match.");
    }
    return backend.Players.Update([&](Player& player) { return ResolveBattle(player, recording.Signature, rating); });
}

// ---- leaderboards -------------------------------------------------------------------------------------------------

template <class Board>
static std::vector<LeaderboardEntry> GetWindow(const Player& player, int skip, int amount, const Board& board) {
    if (skip < 0) throw NotValid("skip");
    if (amount < 1 || amount > 100) throw NotValid("amount");
    const auto entries = GetLeaderboard(player, board) | std::views::drop(skip) | std::views::take(amount);
    return {entries.begin(), entries.end()};
}
template <class Board>
static LeaderboardEntry GetContestant(const Player& player, const Guid& contestantId, const Board& board) {
    for (const auto& entry : GetLeaderboard(player, board))
        if (entry.ContestantId == contestantId) return entry;
    throw NotFound("Contestant", contestantId.ToString());
}
template <class Board> static LeaderboardEntry GetOwnEntry(const Player& player, const Board& board) {
    return GetContestant(player, player.Profile.Id, board);
}
template <class Board> static double CountContestants(const Player& player, const Board& board) {
    return double(GetLeaderboard(player, board).size());
}

// ---- chat and debugging -------------------------------------------------------------------------------------------

static bool CreateChannel(Backend& backend, const std::string& channelId) {
    backend.CreateChannel(channelId);
    return true;
}
static bool JoinChannel(Backend& backend, const std::string& channelId) { return backend.FindChannel(channelId); }
static bool SendMessage(Backend& backend, const std::string& channelId, const Guid& userId,
                        const std::string& message) {
    if (message.size() > 500) throw NotValid("message");
    auto* channel = backend.FindChannel(channelId);
    if (channel) channel->Add({userId, message, DateTimeProvider::UtcNow().ToEpochMilliseconds()});
    return channel;
}
static std::vector<ChatMessage> ReceiveMessages(Backend& backend, const std::string& channelId, int messageCount) {
    const auto* channel = backend.FindChannel(channelId);
    return channel ? channel->Get(std::size_t(std::max(messageCount, 0))) : std::vector<ChatMessage>();
}

static std::string DeletePlayer(Backend& backend) {
    return backend.Players.Update([&](Player& player) {
        player = backend.CreatePlayer();
        return "deleted";
    });
}
static std::shared_ptr<PlayerResource> SetResource(Player& player, const PlayerResource& resource) {
    constexpr std::int64_t maxAmount = 1'000'000'000'000; // leaves headroom for later rewards
    if (resource.Amount < 0 || resource.Amount > maxAmount) throw NotValid("Amount");
    SetBalance(player, resource.ResourceId, resource.Amount);
    return GetBalance(player, resource.ResourceId);
}

// -------------------------------------------------------------------------------------------------------------------

static const Endpoint GatewayEndpoints[] = {
    {"GET health", Handle<[](const Player&) { return HttpReply(); }>, true},
    {"POST auth", Handle<SignIn>, true},

    {"POST combat/start", Handle<StartBattle>},
    {"POST combat/classic/start", Handle<StartBattle>},
    {"POST combat/resolve", Handle<Resolve<Hybrid::CombatRecording>>},
    {"POST combat/classic/resolve", Handle<Resolve<Classic::CombatRecording>>},
    {"POST combat/quick/dungeon/{dungeonId}?numberOfTimes", Handle<ResolveQuickCombat>},
    {"POST combat/multiplayer/status", Handle<GetMultiplayerStatus>},

    {"GET player/profile", Handle<[](const Player& player) { return player.Profile; }>},
    {"GET player/profile/levelup", Handle<LevelUpPlayer>},
    {"POST player/profile/name", Handle<RenamePlayer>},
    {"GET player/profile/{playerId}", Handle<GetPublicProfile>},
    {"POST player/profiles", Handle<GetPublicProfiles>},
    {"GET player/resources", Handle<GetBalances>},

    {"GET player/combatants", Handle<[](const Player& player) { return player.Combatants; }>},
    {"GET player/combatants/{heroId}/levelup", Handle<LevelUpHero>},
    {"GET player/combatants/{heroId}/starup", Handle<StarUpHero>},
    {"GET player/combatants/{heroId}/ascend", Handle<AscendHero>},
    {"GET characters/{characterId}/unlock", Handle<UnlockHero>},
    {"GET player/teams", Handle<[](const Player& player) { return player.Teams; }>},
    {"GET player/teams/{teamId}",
     Handle<[](const Player& player, const Guid& teamId) { return Find(player.Teams, teamId, "Team"); }>},
    {"GET player/teams/{teamId}/combatants", Handle<GetTeamHeroes>},
    {"POST player/teams/{teamId}/combatants", Handle<SetTeamHeroes>},
    {"POST player/teams/{teamId}/leader/{heroId}", Handle<SetTeamLeader>},

    {"GET player/merchant/{merchantId}", Handle<GetMerchantStock>},
    {"GET player/merchant/{merchantId}/refresh", Handle<RefreshMerchant>},
    {"GET player/merchant/{merchantId}/purchase/{itemId}", Handle<BuyFromMerchant>},
    {"GET purchase/{resourceId}/using/{paidWith}", Handle<BuyResource>},
    {"GET purchase/{resourceId}/using/{paidWith}/count", Handle<GetExchangeCount>},
    {"GET gachas/{gachaId}/purchase", Handle<OpenGacha>},
    {"GET loottables/{lootTableId}/claimed-items", Handle<GetClaimedItems>},
    {"GET loottables/claimed-items", Handle<[](const Player& player) { return player.Loot.Claimed; }>},
    {"GET payments/catalog", Handle<GetCatalog>},
    {"GET payments/catalog/config", Handle<GetCatalogConfig>},
    {"POST payments/consume/{purchaseId}", Handle<ConsumePurchase>},

    {"GET gifts/daily/{index}/claim", Handle<ClaimGift>},
    {"GET gifts/daily/claimed", Handle<GetClaimedGifts>},
    {"GET gifts/new-user/claim", Handle<ClaimNewUserGift>},
    {"GET gifts/new-user/claimed", Handle<GetClaimedNewUserGift>},
    {"GET quests/daily/{questId}/claim?date", Handle<ClaimQuest>},
    {"GET quests/daily/status?date", Handle<GetQuestStatus>},
    {"GET quests/daily/claimed?date", Handle<GetClaimedQuests>},
    {"GET battle-pass/season/status?date", Handle<HasBattlePass>},
    {"GET battle-pass/season/score?date", Handle<GetSeasonScore>},
    {"GET battle-pass/rewards/{track}/{index}/claim?date", Handle<ClaimPassReward>},
    {"GET battle-pass/rewards/{track}/claimed?date", Handle<GetClaimedPassRewards>},

    {"GET node/resolved", Handle<GetFinishedNodes>},
    {"GET node/daily/counts", Handle<GetAllPlays>},
    {"GET node/{nodeId}/daily/count", Handle<GetPlays>},
    {"GET node/daily/reset/counts", Handle<GetAllResets>},
    {"GET node/{nodeId}/daily/reset/count", Handle<GetResets>},
    {"POST node/{nodeId}/daily/reset", Handle<ResetPlays>},
    {"POST node/gate/{gateId}/unlock", Handle<UnlockGate>},
    {"POST node/chest/{chestId}/loot", Handle<LootChest>},

    {"POST event/leaderboard/window?skip&amount", Handle<GetWindow<Guid>>},
    {"POST event/leaderboard/contestant/{contestantId}", Handle<GetContestant<Guid>>},
    {"POST event/leaderboard/me", Handle<GetOwnEntry<Guid>>},
    {"POST event/leaderboard/count", Handle<CountContestants<Guid>>},
    {"GET event/leaderboards/{runId}/rewards",
     Handle<[](const Player&, const Guid&) { return std::vector<LootResults>(); }>},
    {"POST combat/leaderboard/window?skip&amount", Handle<GetWindow<CombatEventContext>>},
    {"POST combat/leaderboard/contestant/{contestantId}", Handle<GetContestant<CombatEventContext>>},
    {"POST combat/leaderboard/me", Handle<GetOwnEntry<CombatEventContext>>},
    {"POST combat/leaderboard/count", Handle<CountContestants<CombatEventContext>>},
    {"POST leaderboards/leaderboard/window?skip&amount", Handle<GetWindow<std::string>>},
    {"POST leaderboards/leaderboard/contestant/{contestantId}", Handle<GetContestant<std::string>>},
    {"POST leaderboards/leaderboard/me", Handle<GetOwnEntry<std::string>>},
    {"POST leaderboards/leaderboard/count", Handle<CountContestants<std::string>>},

    {"POST chat/create?channelId", Handle<CreateChannel>},
    {"POST chat/join?channelId", Handle<JoinChannel>},
    {"POST chat/send?channelId&userId&message", Handle<SendMessage>},
    {"GET chat/receive?channelId&messageCount", Handle<ReceiveMessages>},
    {"DELETE debug/player", Handle<DeletePlayer>},
    {"POST debug/player/resource", Handle<SetResource>},
    {"PUT debug/player/resource", Handle<SetResource>},
    {"POST debug/dungeon/play", Handle<CompleteDungeonsForDebug>},

    {"GET events/instances?createdAfter", Handle<[](const Player& player, const Date& createdAfter) {
         return Serve(GetEventInstances(player), createdAfter);
     }>},
    {"GET battle-pass?createdAfter", Handle<[](const Player& player, const Date& createdAfter) {
         return Serve(GetBattlePasses(player), createdAfter);
     }>},
    {"GET {resource}?createdAfter", Handle<GetGameData>},
};

Service GatewayService() {
    return {"", GatewayEndpoints, [](const Player& player) -> const std::string& { return player.Bearer; },
            [](const RequestError& error) { return ToJson(ErrorResponse{error.Name, error.what()}); }};
}

} // namespace Korvane::Sandbox
