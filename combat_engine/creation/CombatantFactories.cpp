#include "combat_engine/creation/CombatantFactories.h"
#include "combat_engine/abilities/AbilityController.h"
#include "combat_engine/abilities/AbilityGraph.h"
#include "common/checks/Checks.h"

namespace Korvane::Combat {

static Guid GetDerivedId(const Guid& of, const std::string& in) { return AsGuid(of.ToString() + ":" + in); }

CombatantState CombatantStateFactory::Create(std::shared_ptr<const Combatant> combatant, CombatantType type) {
    VerifyNotNull(combatant, "combatant");
    const auto character = GetNonNull(_characters, combatant->CharacterId);
    const auto create = [&](const std::shared_ptr<const Ability>& ability) {
        return CreateAbility(ability, *combatant);
    };
    const auto createRange = [&](const std::vector<Guid>& ids) {
        std::vector<AbilityState> states;
        states.reserve(ids.size());
        for (const auto& ability : _abilities.GetRange(ids)) states.push_back(create(ability));
        return states;
    };

    // If ability levels are listed, only those abilities are unlocked.
    auto activeIds = character->ActiveAbilityIds;
    if (const auto& levels = combatant->AbilityLevels; levels && !levels->empty())
        std::erase_if(activeIds, [&](const Guid& id) { return !levels->contains(id); });

    std::optional<AbilityState> landingAbility;
    if (const auto landing = _abilities.Get(character->LandingAbilityId)) landingAbility = create(landing);
    auto active = createRange(activeIds);
    auto passive = createRange(character->PassiveAbilityIds);
    return CombatantState(StatsState(combatant->Stats), combatant, character, std::move(landingAbility),
                          std::move(active), std::move(passive), type);
}

AbilityState CombatantStateFactory::CreateAbility(const std::shared_ptr<const Ability>& ability,
                                                  const Combatant& owner) {
    const std::lock_guard lock(_mutex);
    auto& [graph, stateIds] = _cache[ability->Id];
    if (!graph || graph->Ability != ability) graph = PrepareAbility(ability); // the first time, or newer game data
    auto& id = stateIds[owner.Id];
    if (id.IsEmpty()) id = GetDerivedId(ability->Id, owner.Id.ToString());
    return AbilityState(id, ability, owner.GetAbilityLevel(ability->Id), graph);
}

static Stats CalculateStats(const Character& character, int level) {
    const auto growth = character.NpcAttributes ? character.NpcAttributes->StatsGrowth : Stats();
    const FixedPoint levels = std::max(0, level - 1);
    const auto grown = [&](FixedPoint Stats::* stat) { return character.BaseStats.*stat + growth.*stat * levels; };
    return {.Health = grown(&Stats::Health),
            .Attack = grown(&Stats::Attack),
            .Spirit = grown(&Stats::Spirit),
            .Critical = grown(&Stats::Critical),
            .Speed = grown(&Stats::Speed)}; // enemies have no shield
}

const std::vector<std::shared_ptr<const Combatant>>& NpcCombatantFactory::Create(const Wave& wave) {
    const std::lock_guard lock(_mutex);
    if (const auto known = _combatants.find(wave.Id); known != _combatants.end()) return known->second;

    std::vector<std::shared_ptr<const Combatant>> combatants;
    for (const auto& enemy : wave.Enemies) {
        const auto character = _characters.Get(enemy.NpcId);
        if (!character) continue;
        const auto npc = std::make_shared<Combatant>();
        npc->Id = GetDerivedId(wave.Id, std::to_string(combatants.size()));
        npc->CharacterId = character->Id;
        npc->Color = enemy.Color && HasColor(*enemy.Color) ? *enemy.Color : character->BaseColor;
        npc->Stats = CalculateStats(*character, enemy.NpcLevel);
        npc->Level = enemy.NpcLevel;
        npc->IsMultiplayer = enemy.IsMultiplayer;
        combatants.push_back(npc);
    }
    return _combatants[wave.Id] = std::move(combatants);
}

} // namespace Korvane::Combat
