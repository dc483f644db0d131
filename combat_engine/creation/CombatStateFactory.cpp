#include "combat_engine/creation/CombatStateFactory.h"
#include "common/checks/Checks.h"
#include "model/map/Dungeon.h"

namespace Korvane::Combat {

CombatStateFactory::CombatStateFactory(const IReadOnlyPlayerTeamRepository& teams,
                                       const IReadOnlyDungeonRepository& dungeons,
                                       const IReadOnlyCharacterRepository& characters,
                                       const IReadOnlyAbilityRepository& abilities, const IRandomFactory& random)
    : _teams(teams), _dungeons(dungeons), _random(random), _combatants(characters, abilities), _npcs(characters) {}

std::shared_ptr<CombatState> CombatStateFactory::Create(const CombatContext& context) {
    if (context.DungeonId.empty()) throw ArgumentNullException("DungeonId");
    VerifyNotEmpty(context.PlayerTeamId, "PlayerTeamId");
    auto dungeon = _dungeons.Get(context.DungeonId);
    const auto players = _teams.GetCombatants(context.PlayerTeamId);
    if (players.empty()) throw InvalidOperationException("The team has no heroes.");
    return Create(std::move(dungeon), {players.begin(), players.end()}, context.Seed);
}

std::shared_ptr<CombatState> CombatStateFactory::Create(std::shared_ptr<const Model::Dungeon> dungeon,
                                                        const std::vector<std::shared_ptr<const Combatant>>& players,
                                                        std::optional<int> seed) {
    VerifyNotNull(dungeon, "dungeon");
    std::vector<std::shared_ptr<const Wave>> waves;
    for (const auto& wave : VerifyNotNull(dungeon->Waves, "Waves")) waves.emplace_back(dungeon, &wave);
    std::ranges::stable_sort(waves, {}, [](const auto& wave) { return wave->Index; });

    std::vector<WaveState> waveStates;
    for (const auto& wave : waves) waveStates.emplace_back(wave, CreateTeam(_npcs.Create(*wave), CombatantType::Npc));
    auto team = CreateTeam(players, CombatantType::Player);
    return std::make_shared<CombatState>(DungeonState(std::move(dungeon), std::move(waveStates)), std::move(team),
                                         _random.Create(seed));
}

TeamState CombatStateFactory::CreateTeam(const std::vector<std::shared_ptr<const Combatant>>& combatants,
                                         CombatantType type) {
    std::vector<CombatantState> states;
    states.reserve(combatants.size());
    for (const auto& combatant : combatants) states.push_back(_combatants.Create(combatant, type));
    return TeamState(std::move(states));
}

std::vector<std::shared_ptr<const Combatant>> CombatStateFactory::GetMultiplayerNpcs(const std::string& dungeonId) {
    std::vector<std::shared_ptr<const Combatant>> shared;
    const auto dungeon = GetNonNull(_dungeons, dungeonId);
    if (!dungeon->IsMultiplayer()) return shared;
    for (const auto& wave : VerifyNotNull(dungeon->Waves, "Waves"))
        std::ranges::copy_if(_npcs.Create(wave), std::back_inserter(shared),
                             [](const auto& npc) { return npc->IsMultiplayer == true; });
    return shared;
}

} // namespace Korvane::Combat
