#include "combat_engine/creation/CombatantFactories.h"
#include "combat_engine/abilities/AbilityGraph.h"
#include "common/checks/Checks.h"

namespace Korvane::Combat {

const CombatantStateFactory::CharacterData& CombatantStateFactory::Read(const Guid& characterId) {
    const std::lock_guard lock(_mutex);
    if (const auto known = _known.find(characterId); known != _known.end()) return known->second;

    const auto character = GetNonNull(_characters, characterId);
    const auto compile = [&](const std::vector<Guid>& abilityIds) {
        std::vector<std::shared_ptr<const AbilityGraph>> graphs;
        for (const auto& ability : _abilities.GetRange(abilityIds)) graphs.push_back(PrepareAbility(ability));
        return graphs;
    };
    const auto landing = compile({character->LandingAbilityId});
    return _known[characterId] = {character, landing.empty() ? nullptr : landing[0],
                                  compile(character->ActiveAbilityIds), compile(character->PassiveAbilityIds)};
}

CombatantState CombatantStateFactory::Create(std::shared_ptr<const Combatant> combatant, CombatantType type) {
    VerifyNotNull(combatant, "combatant");
    const auto& data = Read(combatant->CharacterId);
    const auto levelOf = [&](const AbilityGraph& graph) { return combatant->GetAbilityLevel(graph.Ability->Id); };
    const auto create = [&](const std::vector<std::shared_ptr<const AbilityGraph>>& graphs) {
        std::vector<AbilityState> states;
        states.reserve(graphs.size());
        for (const auto& graph : graphs) states.emplace_back(graph, levelOf(*graph));
        return states;
    };
    std::optional<AbilityState> landing;
    if (data.Landing) landing.emplace(data.Landing, levelOf(*data.Landing));
    auto active = create(data.Active);
    // If ability levels are listed, only those abilities are unlocked.
    if (const auto& levels = combatant->AbilityLevels; levels && !levels->empty())
        std::erase_if(active, [&](const AbilityState& state) { return !levels->contains(state.Ability->Id); });
    return CombatantState(StatsState(combatant->Stats), combatant, data.Character, std::move(landing),
                          std::move(active), create(data.Passive), type);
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
        npc->Id = AsGuid(wave.Id.ToString() + ":" + std::to_string(combatants.size()));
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
