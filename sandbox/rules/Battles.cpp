#include "sandbox/rules/Battles.h"
#include "sandbox/rules/Balances.h"
#include "sandbox/rules/Days.h"
#include "sandbox/rules/Events.h"
#include "sandbox/rules/Find.h"
#include "sandbox/rules/Heroes.h"
#include "sandbox/rules/Loot.h"
#include "sandbox/rules/Map.h"
#include "sandbox/rules/Rewards.h"
#include <limits>

namespace Korvane::Sandbox {
using namespace Combat;

static constexpr std::size_t BattlesKept = 5;
static constexpr int MaxQuickCombats = 20;

/// Whether the dungeon can be played so many times now. One without a place on the map always can.
static void VerifyOpen(const Player& player, const std::string& dungeonId, int times = 1) {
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
    VerifyOpen(player, dungeon->Id);
    VerifyBalance(player, dungeon->Cost.ResourceId, dungeon->Cost.ResourceAmount);

    context.Seed = GetRandom(player)->Next(0, std::numeric_limits<int>::max());
    context.Signature = Guid::New().ToString();
    context.MultiplayerScope = NameOf(dungeon->MultiplayerScope);
    player.Battles.push_back({context, heroes});
    if (player.Battles.size() > BattlesKept) player.Battles.erase(player.Battles.begin());
    return context;
}

template <class Battles> static auto& FindBattle(Battles& battles, const std::string& signature) {
    for (auto& battle : battles)
        if (battle.Context.Signature == signature) return battle;
    throw Refusal(400, "InvalidOperationException", "Unknown battle.");
}
const StartedBattle& GetBattle(const Player& player, const std::string& signature) {
    return FindBattle(player.Battles, signature);
}

/// What the player gets for so many won battles, and what is counted for them. The price is the caller's business.
static CombatResult Win(Player& player, const Dungeon& dungeon, int rating, int times = 1) {
    SettleEvents(player); // what is won now counts for the present run
    CombatResult result{player.Profile.Id, dungeon.Id};
    result.Rating = rating * times;
    result.RatingDelta = 0;
    if (const auto node = player.Data->MapNodes.Get(dungeon.Id)) {
        result.RatingDelta = Finish(player, node->Id, rating);
        CountPlays(player, *node, times);
        const bool isEvent = GetNonNull(player.Data->Islands, node->IslandId)->Type == IslandType::Event;
        CountForQuest(
            player, isEvent ? &DailyQuestsConfig::EventDungeonCompleted : &DailyQuestsConfig::CampaignDungeonCompleted,
            times);
    }
    ChangeSeason(player, GetToday(player)).Score += *result.Rating;

    const auto& rewards = dungeon.Rewards;
    result.Loot = GrantLoot(player,
                            {{ResourceIds::SoftCurrency, rewards.SoftCurrencyAmount * times},
                             {ResourceIds::PlayerExperience, rewards.PlayerExperience * times}},
                            rewards.LootTable ? rewards.LootTable->LootTableId : "", times);
    return result;
}

CombatResult WinBattle(Player& player, const std::string& signature, int rating) {
    auto& battle = FindBattle(player.Battles, signature);
    if (!battle.Result) {
        const auto dungeon = GetNonNull(player.Data->Dungeons, battle.Context.DungeonId);
        // A victory is never refused because the price can't be paid any more.
        Take(player, dungeon->Cost.ResourceId, dungeon->Cost.ResourceAmount);
        battle.Result = Win(player, *dungeon, rating);
    }
    return *battle.Result;
}

CombatResult WinQuickly(Player& player, const std::string& dungeonId, std::optional<int> times) {
    const auto dungeon = Find(player.Data->Dungeons, dungeonId, "Dungeon");
    const int count = times.value_or(1);
    if (count < 1 || count > MaxQuickCombats) throw NotValid("numberOfTimes");
    const auto* finished = player.Nodes.Get(dungeonId);
    if (!finished || finished->Rating < Dungeon::MaxRating) throw Forbidden("Win three stars first.");
    VerifyOpen(player, dungeonId, count);
    Pay(player, dungeon->Cost.ResourceId, dungeon->Cost.ResourceAmount * count);
    CountForQuest(player, &DailyQuestsConfig::QuickCombatCompleted, count);
    auto result = Win(player, *dungeon, Dungeon::MaxRating, count);
    result.NumberOfTimes = count;
    return result;
}

LootResults WinForTest(Player& player, const std::vector<std::string>& dungeonIds) {
    LootResults all;
    for (const auto& id : dungeonIds) {
        const auto loot = Win(player, *Find(player.Data->Dungeons, id, "Dungeon"), Dungeon::MaxRating).Loot;
        for (const auto& reward : loot.Rewards) Add(all.Rewards, reward);
    }
    all.AffectedResources = GetMoved(player);
    return all;
}

MultiplayerStatus GetMultiplayerStatus(const Player& player, const CombatEventContext& context) {
    const auto dungeon = Find(player.Data->Dungeons, context.DungeonId, "Dungeon");
    const std::string scope(NameOf(dungeon->MultiplayerScope));
    return {.LeaderboardId = GetLeaderboardId({context, {}, {}, {}, scope})};
}

} // namespace Korvane::Sandbox
