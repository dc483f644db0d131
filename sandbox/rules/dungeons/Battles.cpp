#include "sandbox/rules/dungeons/Battles.h"
#include "sandbox/rules/Find.h"
#include "sandbox/rules/dungeons/Events.h"
#include "sandbox/rules/dungeons/Map.h"
#include "sandbox/rules/economy/Balances.h"
#include "sandbox/rules/economy/Loot.h"
#include "sandbox/rules/economy/Rewards.h"
#include "sandbox/rules/player/Counters.h"
#include "sandbox/rules/player/Heroes.h"
#include <limits>

namespace Korvane::Sandbox {
using namespace Combat;

static constexpr std::size_t MaxResolvedBattles = 5;
static constexpr int MaxQuickCombats = 20;

/// Throws unless the dungeon can be played `times` times now. A dungeon without a map node always can.
static void VerifyDungeonPlayable(const Player& player, const std::string& dungeonId, int times = 1) {
    const auto& data = *player.Data;
    const auto node = data.MapNodes.Get(dungeonId);
    if (!node) return;
    VerifyPlayable(player, *node);
    VerifyPlaysLeft(player, *node, times);
    const auto island = GetNonNull(data.Islands, node->IslandId);
    if (const auto& requirement = island->UnlockRequirement; requirement && requirement->EventId)
        if (!IsRunning(data, *requirement->EventId)) throw Forbidden("This event is over.");
}

CombatContext StartBattle(Player& player, CombatContext context) {
    const auto dungeon = Find(player.Data->Dungeons, context.DungeonId, "Dungeon");
    const auto heroes = GetTeamHeroes(player, context.PlayerTeamId);
    if (heroes.empty()) throw NotValid("PlayerTeamId");
    VerifyDungeonPlayable(player, dungeon->Id);
    VerifyBalance(player, dungeon->Cost.ResourceId, dungeon->Cost.ResourceAmount);

    context.Seed = GetRandom(player)->Next(0, std::numeric_limits<int>::max());
    context.Signature = Guid::New().ToString();
    context.MultiplayerScope = NameOf(dungeon->MultiplayerScope);
    // The cost is taken only for a victory, so battles that were open side by side would share one check of it.
    auto& battles = player.Battles;
    std::erase_if(battles, [](const StartedBattle& battle) { return !battle.Result; });
    if (battles.size() > MaxResolvedBattles) battles.erase(battles.begin(), battles.end() - MaxResolvedBattles);
    battles.push_back({context, heroes});
    return context;
}

template <class Battles> static auto& FindBattle(Battles& battles, const std::string& signature) {
    for (auto& battle : battles)
        if (battle.Context.Signature == signature) return battle;
    throw RequestError(400, "InvalidOperationException", "Unknown battle.");
}
const StartedBattle& GetBattle(const Player& player, const std::string& signature) {
    return FindBattle(player.Battles, signature);
}

/// Grants the rewards and progress for `times` victories. The caller deducts the cost.
static CombatResult GrantVictory(Player& player, const Dungeon& dungeon, int rating, int times = 1) {
    SettleEvents(player); // so that the rewards count for the current event instance
    CombatResult result{player.Profile.Id, dungeon.Id};
    result.Rating = rating * times;
    result.RatingDelta = 0;
    if (const auto node = player.Data->MapNodes.Get(dungeon.Id)) {
        result.RatingDelta = CompleteNode(player, node->Id, rating);
        CountPlays(player, *node, times);
        const bool isEvent = GetNonNull(player.Data->Islands, node->IslandId)->Type == IslandType::Event;
        AddQuestProgress(
            player, isEvent ? &DailyQuestsConfig::EventDungeonCompleted : &DailyQuestsConfig::CampaignDungeonCompleted,
            times);
    }
    GetMutableSeason(player, GetToday(player)).Score += *result.Rating;

    const auto& rewards = dungeon.Rewards;
    result.Loot = GrantLoot(player,
                            {{ResourceIds::SoftCurrency, rewards.SoftCurrencyAmount * times},
                             {ResourceIds::PlayerExperience, rewards.PlayerExperience * times}},
                            rewards.LootTable ? rewards.LootTable->LootTableId : "", times);
    return result;
}

CombatResult ResolveBattle(Player& player, const std::string& signature, int rating) {
    auto& battle = FindBattle(player.Battles, signature);
    if (!battle.Result) {
        const auto dungeon = GetNonNull(player.Data->Dungeons, battle.Context.DungeonId);
        // A victory is never refused because the price can't be paid any more.
        PayUpTo(player, dungeon->Cost.ResourceId, dungeon->Cost.ResourceAmount);
        battle.Result = GrantVictory(player, *dungeon, rating);
    }
    return *battle.Result;
}

CombatResult ResolveQuickCombat(Player& player, const std::string& dungeonId, std::optional<int> times) {
    const auto dungeon = Find(player.Data->Dungeons, dungeonId, "Dungeon");
    const int count = times.value_or(1);
    if (count < 1 || count > MaxQuickCombats) throw NotValid("numberOfTimes");
    const auto* finished = player.Nodes.Get(dungeonId);
    if (!finished || finished->Rating < Dungeon::MaxRating) throw Forbidden("Win three stars first.");
    VerifyDungeonPlayable(player, dungeonId, count);
    Pay(player, dungeon->Cost.ResourceId, dungeon->Cost.ResourceAmount * count);
    AddQuestProgress(player, &DailyQuestsConfig::QuickCombatCompleted, count);
    auto result = GrantVictory(player, *dungeon, Dungeon::MaxRating, count);
    result.NumberOfTimes = count;
    return result;
}

LootResults CompleteDungeonsForDebug(Player& player, const std::vector<std::string>& dungeonIds) {
    LootResults all;
    for (const auto& id : dungeonIds) {
        const auto loot = GrantVictory(player, *Find(player.Data->Dungeons, id, "Dungeon"), Dungeon::MaxRating).Loot;
        for (const auto& reward : loot.Rewards) Add(all.Rewards, reward);
    }
    all.AffectedResources = GetAffectedResources(player);
    return all;
}

MultiplayerStatus GetMultiplayerStatus(const Player& player, const CombatEventContext& context) {
    const auto dungeon = Find(player.Data->Dungeons, context.DungeonId, "Dungeon");
    const std::string scope(NameOf(dungeon->MultiplayerScope));
    return {.LeaderboardId = GetLeaderboardId({context, {}, {}, {}, scope})};
}

} // namespace Korvane::Sandbox
