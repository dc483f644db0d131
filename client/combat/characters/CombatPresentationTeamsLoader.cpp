#include "client/combat/characters/CombatPresentationTeamsLoader.h"
#include "client/combat/characters/CharacterEffectsHandler.h"
#include "client/combat/characters/CharacterPresentation.h"
#include "client/combat/hud/bars/CharacterBar.h"
#include "client/combat/targets/CombatTargets.h"

namespace Korvane::Client {
using Combat::CombatantList, Combat::CombatantState;
using Presentations = CombatPresentationTeamsLoaderBase::Presentations;

static void SetPlayerTeamFormationBySize(Presentations heroes, std::vector<Ref<SceneObject>> spawns) {
    std::ranges::stable_sort(spawns, std::greater(), [](const auto& spawn) { return spawn->WorldPosition().x; });
    std::ranges::stable_sort(heroes, std::greater(), &CharacterPresentation::GetSize);
    for (std::size_t i = 0; i < heroes.size(); ++i) heroes[i]->SetParent(spawns[i]);
}

Presentations CombatPresentationTeamsLoaderBase::LoadPlayers(const CombatantList& players) {
    const auto& spawns = _dungeonSettings->PlayerSpawnPoints->SpawnPoints;
    auto heroes = LoadTeam(players, spawns, true);
    SetPlayerTeamFormationBySize(heroes, spawns);
    return heroes;
}

Presentations CombatPresentationTeamsLoaderBase::LoadEnemies(const CombatantList& npcs) {
    return LoadTeam(npcs, _dungeonSettings->EnemySpawnPoints->SpawnPoints, false);
}

Presentations CombatPresentationTeamsLoaderBase::LoadAll(const CombatantList& players, const CombatantList& npcs) {
    auto all = LoadPlayers(players);
    std::ranges::move(LoadEnemies(npcs), std::back_inserter(all));
    return all;
}

Presentations CombatPresentationTeamsLoaderBase::LoadTeam(const CombatantList& combatants, SpawnPoints spawns,
                                                          bool isPlayerTeam) {
    if (combatants.size() > spawns.size()) throw IndexOutOfRangeException("The team has too few spawn points.");
    Presentations team;
    for (auto* combatant : combatants) {
        team.push_back(CreateCharacterPresentation(*spawns[team.size()], isPlayerTeam, *combatant));
        _loaded.push_back(team.back());
        combatant->Metadata.Add(team.back());
    }
    return team;
}

void CombatPresentationTeamsLoaderBase::Terminate() {
    for (const auto& presentation : _loaded) presentation->StopAbility(); // its effects may lie on other views
    for (const auto& presentation : std::exchange(_loaded, {})) presentation->Terminate();
}

std::shared_ptr<CharacterPresentation>
CombatPresentationTeamsLoaderBase::CreateCharacterPresentation(SceneObject& spawnPoint, bool isPlayerTeam,
                                                               CombatantState& combatant) {
    auto presentation = std::make_shared<CharacterPresentation>();
    presentation->Load(combatant.Character->AssetId);
    presentation->SetParent(spawnPoint);
    presentation->SetRotation(true, isPlayerTeam);
    presentation->SetColor(combatant.Combatant->Color);
    presentation->SetMaxHealth(double(combatant.CurrentStats.InitialStats.Health), false);
    presentation->SetShield(double(combatant.CurrentStats.InitialStats.Shield));
    presentation->HealthBar->ShowUltimateCounter(false);
    presentation->ShowHealthBar();
    if (isPlayerTeam) presentation->SetCameraBrain();
    return presentation;
}

std::shared_ptr<CharacterPresentation>
CombatPresentationTeamsLoader::CreateCharacterPresentation(SceneObject& spawnPoint, bool isPlayerTeam,
                                                           CombatantState& combatant) {
    auto presentation =
        CombatPresentationTeamsLoaderBase::CreateCharacterPresentation(spawnPoint, isPlayerTeam, combatant);
    _subscriptions.push_back(
        presentation->Selected.Subscribe([this, &combatant](auto&) { _targets.TrySet(combatant); }));
    _subscriptions.push_back(
        presentation->LongPressed.Subscribe([this, &combatant](auto&) { _onLongPress(combatant); }));
    return presentation;
}

template <class TBase>
std::shared_ptr<CharacterPresentation>
HybridTeamsLoaderOf<TBase>::CreateCharacterPresentation(SceneObject& spawnPoint, bool isPlayerTeam,
                                                        CombatantState& combatant) {
    auto presentation = TBase::CreateCharacterPresentation(spawnPoint, isPlayerTeam, combatant);
    presentation->HealthBar->ShowUltimateCounter(isPlayerTeam);
    if (isPlayerTeam) _characterEffectsHandler.AddCombatant(combatant, *presentation);
    return presentation;
}

template class HybridTeamsLoaderOf<CombatPresentationTeamsLoader>;
template class HybridTeamsLoaderOf<CombatPresentationTeamsLoaderBase>;

} // namespace Korvane::Client
