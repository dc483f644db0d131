/*
 * Adds heroes, upgrades them for a price and arranges them in teams. The upgrades follow one path:
 * find the hero, look up the config row for the next step, pay, raise the value, and let
 * FinishUpgrade derive the stats anew. Stats and power are thus results of level, stars and tier,
 * and must be recomputed whenever one of these changes. Teams hold hero ids and no heroes, so the
 * heroes are looked up when a team is read.
 */
#include "sandbox/rules/player/Heroes.h"
#include "sandbox/rules/Find.h"
#include "sandbox/rules/economy/Balances.h"
#include "sandbox/rules/economy/Rewards.h"

namespace Korvane::Sandbox {

void UpdateStats(const GameData& data, PlayerCombatant& hero) {
    // Cleared first, so that values already scaled for a level don't enter the calculation again.
    hero.Stats = {};
    const auto character = data.Characters.Get(hero.CharacterId);
    hero = StatsCalculator(data.Configs).Calculate(std::move(hero), *character);
    auto& stats = hero.Stats;
    for (auto stat : {&Stats::Health, &Stats::Attack, &Stats::Spirit})
        stats.*stat = Round(stats.*stat * (100 + 15 * (hero.Level - 1)) / 100);
    // Uses the scaled stats, so it has to come last. Health 1000, attack 200, spirit 100 and
    // shield 50 give 100 + 200 + 100 + 10 = 410.
    hero.Power = Round(stats.Health / 10 + stats.Attack + stats.Spirit + stats.Shield / 5);
}

void UpdateAbilities(const GameData& data, PlayerCombatant& hero) {
    const auto character = data.Characters.Get(hero.CharacterId);
    // A hero whose character isn't in this game data keeps its saved levels untouched.
    if (!character) return;
    const auto saved = hero.AbilityLevels.value_or(OrderedMap<Guid, int>());
    // This discards the old map, which is why it was copied before. Abilities the character no
    // longer has are thereby dropped.
    auto& levels = hero.AbilityLevels.emplace();
    for (const auto& ability : data.Abilities.GetRange(character->ActiveAbilityIds)) {
        const auto* level = saved.Get(ability->Id);
        if (!level) level = saved.Get(AsGuid(ability->Name)); // saved while heroes shared their abilities
        // An ability without a saved level starts at 1.
        levels[ability->Id] = level ? *level : 1;
    }
}

PlayerCombatant& AddHero(Player& player, const Character& character) {
    const StatsCalculator calculator(player.Data->Configs);
    // The reference is to the stored hero, so the updates below and those of the caller are kept.
    auto& hero = player.Combatants.emplace_back(
        *PlayerCombatantFactory(player.Data->Configs, calculator).Create(player.Profile.Id, character));
    UpdateAbilities(*player.Data, hero);
    UpdateStats(*player.Data, hero);
    return hero;
}

/// The row whose key has that value, or null.
template <class Row> static const Row* FindRow(const std::vector<Row>& rows, int Row::* key, int value) {
    // The result points into the rows, so callers must hold the config for as long as they use it.
    const auto row = std::ranges::find(rows, value, key);
    return row == rows.end() ? nullptr : &*row;
}

static ProgressionResult FinishUpgrade(Player& player, PlayerCombatant& hero) {
    UpdateStats(*player.Data, hero);
    // The result gets a copy of the hero, taken after the stats are updated and independent of
    // later changes.
    return {std::make_shared<PlayerCombatant>(hero), GetAffectedResources(player)};
}

ProgressionResult LevelUpHero(Player& player, const Guid& heroId) {
    auto& hero = Find(player.Combatants, heroId, "Hero");
    const auto config = player.Data->Configs.Get<LevelingConfig>();
    // Rows are keyed by the level to be reached: a hero at level 7 pays the price in row 8. When
    // there is no such row, the hero is at the highest level.
    const auto* price = FindRow(config->LevelingRequirements, &LevelRequirements::Level, hero.Level + 1);
    // A hero can reach the player's level but not pass it.
    if (!price || hero.Level >= player.Profile.Level) throw Forbidden("This hero can't grow further yet.");
    const auto resources = player.Data->Configs.Get<PlayerResourceConfig>();
    Pay(player, resources->SoftCurrencyResourceId, price->SoftCurrency);
    Pay(player, resources->XpPotionResourceId, price->Potions);
    ++hero.Level;
    AddQuestProgress(player, &DailyQuestsConfig::HeroLeveledUp);
    return FinishUpgrade(player, hero);
}

ProgressionResult StarUpHero(Player& player, const Guid& heroId) {
    auto& hero = Find(player.Combatants, heroId, "Hero");
    const auto& attributes = *player.Data->Characters.Get(hero.CharacterId)->HeroAttributes;
    const auto config = player.Data->Configs.Get<StarRatingConfig>();
    const StarRatingRequirement* price = nullptr;
    // Prices differ by rarity, so the rarity's table is found first and the row for the next star
    // within it. If either is missing, price stays null.
    for (const auto& rows : config->StarRatingRequirements)
        if (rows.Rarity == attributes.Rarity)
            price = FindRow(rows.Requirements, &StarRatingRequirement::Stars, hero.Stars + 1);
    if (!price) throw Forbidden("This hero has all its stars.");
    Pay(player, attributes.TokenResourceId, price->TokensToUnlock);
    ++hero.Stars;
    return FinishUpgrade(player, hero);
}

ProgressionResult AscendHero(Player& player, const Guid& heroId) {
    auto& hero = Find(player.Combatants, heroId, "Hero");
    const auto character = player.Data->Characters.Get(hero.CharacterId);
    const auto config = player.Data->Configs.Get<AscensionConfig>();
    const auto* price = FindRow(config->AscensionRequirements, &AscensionRequirements::Tier, hero.AscensionTier + 1);
    if (!price) throw Forbidden("This hero has mastered it all.");
    // The first three materials depend on the hero's color, race and role, the catalyst on the
    // tier alone. Using at makes a color, race or role without a material an error, where [] might
    // add an empty entry.
    Pay(player, price->Color.ResourceIds.at(hero.Color), price->Color.Amount);
    Pay(player, price->Racial.ResourceIds.at(character->Race), price->Racial.Amount);
    Pay(player, price->Role.ResourceIds.at(character->HeroAttributes->Role), price->Role.Amount);
    Pay(player, price->Catalyst.ResourceId, price->Catalyst.Amount);
    ++hero.AscensionTier;
    return FinishUpgrade(player, hero);
}

ProgressionResult UnlockHero(Player& player, const Guid& characterId) {
    const auto character = Find(player.Data->Characters, characterId, "Hero");
    // The game data also has characters that aren't heroes. They are answered as if the id were
    // unknown.
    if (!character->HeroAttributes) throw NotFound("Hero", characterId.ToString());
    // A character can be owned once, so the check is on the character's id and not on that of a
    // combatant.
    if (std::ranges::count(player.Combatants, characterId, &PlayerCombatant::CharacterId))
        throw Forbidden("You know this hero already.");
    const auto config = player.Data->Configs.Get<UnlockingConfig>();
    const auto price =
        std::ranges::find(config->Thresholds, character->HeroAttributes->Rarity, &UnlockingThreshold::Rarity);
    Pay(player, character->HeroAttributes->TokenResourceId, price->TokensToUnlock);
    return FinishUpgrade(player, AddHero(player, *character));
}

// ---- teams --------------------------------------------------------------------------------------------------------

PlayerTeam& AddTeam(Player& player) {
    auto& team = player.Teams.emplace_back();
    team.Id = Guid::New();
    team.PlayerId = player.Profile.Id;
    return team;
}

std::vector<std::shared_ptr<PlayerCombatant>> GetTeamHeroes(const Player& player, const Guid& teamId) {
    std::vector<std::shared_ptr<PlayerCombatant>> heroes;
    // Empty slots are skipped and the rest moves up: hero, empty, hero gives a list of two, so an
    // index here isn't a slot number.
    for (const auto& id : Find(player.Teams, teamId, "Team").CombatantIds)
        if (!id.IsEmpty()) heroes.push_back(std::make_shared<PlayerCombatant>(Find(player.Combatants, id, "Hero")));
    return heroes;
}

PlayerTeam SetTeamHeroes(Player& player, const Guid& teamId, const std::vector<Guid>& heroIds) {
    auto& team = Find(player.Teams, teamId, "Team");
    // One to four slots are accepted, so a shorter list is a valid team.
    if (heroIds.empty() || heroIds.size() > TeamSize) throw NotValid("combatantIds");
    for (const auto& id : heroIds) {
        if (id.IsEmpty()) continue;
        Find(player.Combatants, id, "Hero");
        // Empty ids were skipped above and may repeat, but a hero can fill one slot only. The list
        // is short enough to count for each id.
        if (std::ranges::count(heroIds, id) > 1) throw NotValid("combatantIds");
    }
    // Assigned after all ids have passed, so a refused list leaves the team as it was.
    team.CombatantIds = heroIds;
    return team;
}

PlayerTeam SetTeamLeader(Player& player, const Guid& teamId, const Guid& heroId) {
    auto& team = Find(player.Teams, teamId, "Team");
    const auto hero = std::ranges::find(team.CombatantIds, heroId);
    // The empty id needs its own check, since it would match an empty slot.
    if (heroId.IsEmpty() || hero == team.CombatantIds.end()) throw NotFound("Hero", heroId.ToString());
    // The leader is the first in the list. Making C the leader of A, B, C, D gives C, A, B, D:
    // those before it move back by one and those after it stay.
    std::rotate(team.CombatantIds.begin(), hero, hero + 1);
    return team;
}

} // namespace Korvane::Sandbox
