/*
 * Builds a scripted battle's starting state: enemies come from the dungeon's waves, heroes from
 * their cached blueprints. Both sides end in the same combatant state factory, which turns a
 * combatant into the state that the battle runs on. The heroes' stats are worked out from rule
 * documents that are made afresh for each call.
 */
#include "client/tutorial/combat_state/FtueCombatStateFactory.h"
#include "client/tutorial/combat_state/FtueReadOnlyConfigHandler.h"
#include "common/checks/Checks.h"
#include "gateway/BlueprintClients.h"
#include "model/heroes/ProgressionConfigs.h"
#include "model/heroes/StatsCalculator.h"

namespace Korvane::Client {
using namespace Model;
using Combat::CombatantState, Combat::TeamState;

// The NPC factory isn't listed here: its initializer in the class takes _characters, which must
// stay declared before it.
FtueCombatStateFactory::FtueCombatStateFactory(const Gateway::BlueprintClients& blueprints,
                                               const ICharacterService& characterService, Guid playerId)
    : _characters(characterService),
      _combatantStateFactory(*blueprints.CharacterRepository, *blueprints.AbilityRepository), _playerId(playerId) {}

std::shared_ptr<Combat::CombatState>
FtueCombatStateFactory::CreateCombatState(std::shared_ptr<const Dungeon> dungeon,
                                          const std::vector<FtueCharacterPtr>& heroes) {
    std::vector<Combat::WaveState> waves;
    for (const auto& wave : VerifyNotNull(dungeon->Waves, "Waves")) {
        std::vector<CombatantState> npcs;
        for (const auto& npc : _npcCombatantFactory.Create(wave))
            npcs.push_back(_combatantStateFactory.Create(npc, CombatantType::Npc));
        // This pointer aims at one wave but shares ownership of the dungeon, so the wave lives as
        // long as any state that refers to it.
        waves.emplace_back(std::shared_ptr<const Wave>(dungeon, &wave), TeamState(std::move(npcs)));
    }
    return std::make_shared<Combat::CombatState>(Combat::DungeonState(std::move(dungeon), std::move(waves)),
                                                 TeamState(CreatePlayerCombatants(heroes)), nullptr);
}

std::vector<CombatantState>
FtueCombatStateFactory::CreatePlayerCombatants(const std::vector<FtueCharacterPtr>& heroes) {
    const FtueReadOnlyConfigHandler configs; // without stars a hero has its base stats
    // Get hands out the stored document itself, so these entries stay in the handler. They must be
    // in place before the calculator and the factory use it.
    for (const auto rarity : ValuesOf<HeroRarity>())
        configs.Get<UnlockingConfig>()->Thresholds.push_back({.Rarity = rarity});
    configs.Get<ShieldCalculationConfig>()->ShieldAmount = {{1, 1}};
    *configs.Get<PowerCalculationConfig>() = {.PassiveAbilityCountContributionPoints = {{0, 0}},
                                              .AscensionTierContributionPoints = {{1, 0}}};
    const StatsCalculator calculator(configs);
    const PlayerCombatantFactory factory(configs, calculator);

    std::vector<CombatantState> combatants;
    for (const auto& hero : heroes)
        combatants.push_back(_combatantStateFactory.Create(factory.Create(_playerId, *_characters.Get(IdOf(hero))),
                                                           CombatantType::Player));
    return combatants;
}

} // namespace Korvane::Client
