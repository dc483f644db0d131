#include "common/errors/Log.h"
#include "common/http/JsonClient.h"
#include "common/tasks/Clock.h"
#include "model/player/Auth.h"
#include "sandbox/rules/Balances.h"
#include "sandbox/rules/Battles.h"
#include "sandbox/rules/Events.h"
#include "sandbox/rules/Find.h"
#include "sandbox/rules/Heroes.h"
#include "sandbox/rules/Map.h"
#include "sandbox/rules/Profile.h"
#include "sandbox/rules/Replay.h"
#include "sandbox/rules/Rewards.h"
#include "sandbox/rules/Shop.h"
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

/// Whoever comes is the one player.
static AuthResponse SignIn(Backend& backend, const AuthRequest& request) {
    if (request.AccessToken.empty()) throw Missing("AccessToken");
    if (!request.AppEnv) throw Missing("AppEnv");
    if (ReadVersion(request.AppEnv->ClientVersion) < ReadVersion(backend.Options.minimumClientVersion))
        throw Forbidden("Please update the app.");
    return backend.Players.Change([&](Player& player) -> AuthResponse {
        try {
            player.Profile.UtcOffset = GetUtcOffsetInMinutes(*request.AppEnv);
        } catch (const ArgumentException& failure) {
            throw Refusal(400, "ArgumentException", failure.what());
        }
        SettleEvents(player);
        return {player.Bearer, player.Platform.RefreshToken};
    });
}

/// The items in JSON, or only those that are newer than the date.
static HttpReply Serve(const json::array& items, const Date& createdAfter) {
    if (!createdAfter) return {.Body = json::serialize(items)};
    json::array newer;
    for (const auto& item : items)
        if (ChangedAt(item) > *createdAfter) newer.push_back(item);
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
    // Who reads them all has new game data: see the platform's configuration.
    if (resource == "abilities" && !createdAfter)
        backend.Players.Change([](Player& player) { return player.DataHash = player.Data->Hash; });
    return Serve(*items, createdAfter);
}

// ---- battles ------------------------------------------------------------------------------------------------------

template <class Recording> static CombatResult Resolve(Backend& backend, const Recording& recording) {
    const auto player = backend.Players.Current();
    const auto& battle = GetBattle(*player, recording.Signature);
    if (battle.Result) return *battle.Result;
    int rating = 0;
    try {
        rating = Replay(*backend.Data, battle, recording); // outside the lock, for it takes its time
    } catch (const InvalidOperationException&) {
        LogFailure("a recorded battle in " + battle.Context.DungeonId, std::current_exception());
        throw Refusal(400, "InvalidOperationException", "Recorded battle does not match.");
    }
    return backend.Players.Change([&](Player& player) { return WinBattle(player, recording.Signature, rating); });
}

// ---- leaderboards -------------------------------------------------------------------------------------------------

template <class Board>
static std::vector<LeaderboardEntry> GetWindow(const Player& player, int skip, int amount, const Board& board) {
    if (skip < 0) throw NotValid("skip");
    if (amount < 1 || amount > 100) throw NotValid("amount");
    const auto entries = GetBoard(player, board) | std::views::drop(skip) | std::views::take(amount);
    return {entries.begin(), entries.end()};
}
template <class Board>
static LeaderboardEntry GetContestant(const Player& player, const Guid& contestantId, const Board& board) {
    for (const auto& entry : GetBoard(player, board))
        if (entry.ContestantId == contestantId) return entry;
    throw NotFound("Contestant", contestantId.ToString());
}
template <class Board> static LeaderboardEntry GetOwnEntry(const Player& player, const Board& board) {
    return GetContestant(player, player.Profile.Id, board);
}
template <class Board> static double CountContestants(const Player& player, const Board& board) {
    return double(GetBoard(player, board).size());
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
    return backend.Players.Change([&](Player& player) {
        player = backend.CreatePlayer();
        return "deleted";
    });
}
static std::shared_ptr<PlayerResource> SetResource(Player& player, const PlayerResource& resource) {
    constexpr std::int64_t most = 1'000'000'000'000; // leaves room for what is won later
    if (resource.Amount < 0 || resource.Amount > most) throw NotValid("Amount");
    SetBalance(player, resource.ResourceId, resource.Amount);
    return GetBalance(player, resource.ResourceId);
}

// -------------------------------------------------------------------------------------------------------------------

static const Endpoint Endpoints[] = {
    {"GET health", Answer<[](const Player&) { return HttpReply(); }>, true},
    {"POST auth", Answer<SignIn>, true},

    {"POST combat/start", Answer<StartBattle>},
    {"POST combat/classic/start", Answer<StartBattle>},
    {"POST combat/resolve", Answer<Resolve<Hybrid::CombatRecording>>},
    {"POST combat/classic/resolve", Answer<Resolve<Classic::CombatRecording>>},
    {"POST combat/quick/dungeon/{dungeonId}?numberOfTimes", Answer<WinQuickly>},
    {"POST combat/multiplayer/status", Answer<GetMultiplayerStatus>},

    {"GET player/profile", Answer<[](const Player& player) { return player.Profile; }>},
    {"GET player/profile/levelup", Answer<LevelUpPlayer>},
    {"POST player/profile/name", Answer<RenamePlayer>},
    {"GET player/profile/{playerId}", Answer<GetPublicProfile>},
    {"POST player/profiles", Answer<GetPublicProfiles>},
    {"GET player/resources", Answer<GetBalances>},

    {"GET player/combatants", Answer<[](const Player& player) { return player.Combatants; }>},
    {"GET player/combatants/{heroId}/levelup", Answer<LevelUpHero>},
    {"GET player/combatants/{heroId}/starup", Answer<StarUpHero>},
    {"GET player/combatants/{heroId}/ascend", Answer<AscendHero>},
    {"GET characters/{characterId}/unlock", Answer<UnlockHero>},
    {"GET player/teams", Answer<[](const Player& player) { return player.Teams; }>},
    {"GET player/teams/{teamId}",
     Answer<[](const Player& player, const Guid& teamId) { return Find(player.Teams, teamId, "Team"); }>},
    {"GET player/teams/{teamId}/combatants", Answer<GetTeamHeroes>},
    {"POST player/teams/{teamId}/combatants", Answer<SetTeamHeroes>},
    {"POST player/teams/{teamId}/leader/{heroId}", Answer<SetTeamLeader>},

    {"GET player/merchant/{merchantId}", Answer<VisitMerchant>},
    {"GET player/merchant/{merchantId}/refresh", Answer<RefreshMerchant>},
    {"GET player/merchant/{merchantId}/purchase/{itemId}", Answer<BuyFromMerchant>},
    {"GET purchase/{resourceId}/using/{paidWith}", Answer<BuyResource>},
    {"GET purchase/{resourceId}/using/{paidWith}/count", Answer<GetExchangeCount>},
    {"GET gachas/{gachaId}/purchase", Answer<OpenGacha>},
    {"GET loottables/{lootTableId}/claimed-items", Answer<GetClaimedItems>},
    {"GET loottables/claimed-items", Answer<[](const Player& player) { return player.Loot.Claimed; }>},
    {"GET payments/catalog", Answer<GetCatalog>},
    {"GET payments/catalog/config", Answer<GetCatalogConfig>},
    {"POST payments/consume/{purchaseId}", Answer<ConsumePurchase>},

    {"GET gifts/daily/{index}/claim", Answer<ClaimGift>},
    {"GET gifts/daily/claimed", Answer<GetClaimedGifts>},
    {"GET gifts/new-user/claim", Answer<ClaimNewUserGift>},
    {"GET gifts/new-user/claimed", Answer<GetClaimedNewUserGift>},
    {"GET quests/daily/{questId}/claim?date", Answer<ClaimQuest>},
    {"GET quests/daily/status?date", Answer<GetQuestStatus>},
    {"GET quests/daily/claimed?date", Answer<GetClaimedQuests>},
    {"GET battle-pass/season/status", Answer<[](const Player&) { return true; }>},
    {"GET battle-pass/season/score?date", Answer<GetSeasonScore>},
    {"GET battle-pass/rewards/{track}/{index}/claim?date", Answer<ClaimPassReward>},
    {"GET battle-pass/rewards/{track}/claimed?date", Answer<GetClaimedPassRewards>},

    {"GET node/resolved", Answer<GetFinishedNodes>},
    {"GET node/daily/counts", Answer<GetAllPlays>},
    {"GET node/{nodeId}/daily/count", Answer<GetPlays>},
    {"GET node/daily/reset/counts", Answer<GetAllResets>},
    {"GET node/{nodeId}/daily/reset/count", Answer<GetResets>},
    {"POST node/{nodeId}/daily/reset", Answer<ResetPlays>},
    {"POST node/gate/{gateId}/unlock", Answer<UnlockGate>},
    {"POST node/chest/{chestId}/loot", Answer<LootChest>},

    {"POST event/leaderboard/window?skip&amount", Answer<GetWindow<Guid>>},
    {"POST event/leaderboard/contestant/{contestantId}", Answer<GetContestant<Guid>>},
    {"POST event/leaderboard/me", Answer<GetOwnEntry<Guid>>},
    {"POST event/leaderboard/count", Answer<CountContestants<Guid>>},
    {"GET event/leaderboards/{runId}/rewards",
     Answer<[](const Player&, const Guid&) { return std::vector<LootResults>(); }>},
    {"POST combat/leaderboard/window?skip&amount", Answer<GetWindow<CombatEventContext>>},
    {"POST combat/leaderboard/contestant/{contestantId}", Answer<GetContestant<CombatEventContext>>},
    {"POST combat/leaderboard/me", Answer<GetOwnEntry<CombatEventContext>>},
    {"POST combat/leaderboard/count", Answer<CountContestants<CombatEventContext>>},
    {"POST leaderboards/leaderboard/window?skip&amount", Answer<GetWindow<std::string>>},
    {"POST leaderboards/leaderboard/contestant/{contestantId}", Answer<GetContestant<std::string>>},
    {"POST leaderboards/leaderboard/me", Answer<GetOwnEntry<std::string>>},
    {"POST leaderboards/leaderboard/count", Answer<CountContestants<std::string>>},

    {"POST chat/create?channelId", Answer<CreateChannel>},
    {"POST chat/join?channelId", Answer<JoinChannel>},
    {"POST chat/send?channelId&userId&message", Answer<SendMessage>},
    {"GET chat/receive?channelId&messageCount", Answer<ReceiveMessages>},
    {"DELETE debug/player", Answer<DeletePlayer>},
    {"POST debug/player/resource", Answer<SetResource>},
    {"PUT debug/player/resource", Answer<SetResource>},
    {"POST debug/dungeon/play", Answer<WinForTest>},

    {"GET events/instances?createdAfter",
     Answer<[](const Player& player, const Date& createdAfter) { return Serve(GetRuns(player), createdAfter); }>},
    {"GET battle-pass?createdAfter", Answer<[](const Player& player, const Date& createdAfter) {
         return Serve(GetBattlePasses(player), createdAfter);
     }>},
    {"GET {resource}?createdAfter", Answer<GetGameData>},
};

Service GatewayService() {
    return {"", Endpoints, [](const Player& player) -> const std::string& { return player.Bearer; },
            [](const Refusal& refusal) { return ToJson(ErrorResponse{refusal.Name, refusal.what()}); }};
}

} // namespace Korvane::Sandbox
