/*
 * Takes the player to a battle, the main map or the tutorial's map. Each jump checks the
 * connection first and stops without advancing if that fails. For a battle, the team is saved
 * through the gateway, then the shared state is set, and only then does the scene change under a
 * loading overlay. The battle and main jumps move the tutorial on before they load, since the new
 * scene continues from the step that is current by then.
 */
#include "client/tutorial/behaviours/SceneBehaviours.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/services/islands/IslandService.h"
#include "client/services/roster/TeamService.h"
#include "client/services/tutorial/FtueService.h"
#include "common/lists/Lists.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/PlayerClients.h"

namespace Korvane::Client {

static void LogSkippedLoad(const std::string& scene) { Log::Instance().Info("Skipping scene load : " + scene); }

// ---- into a battle

Task<> FtueForceGoToCombatBehaviour::ExecuteAsync() {
    std::optional<UiBaseDisplay> spinner; // seen only if the gateway is slow
    if (!IgnoreLoadingScreen && !IsAlreadyThere()) spinner.emplace(UiId::ShortSpinnerOverlay);
    if (!co_await VerifyInternetConnection()) co_return;
    // Asked again after the wait, as the first answer only decided about the spinner.
    if (IsAlreadyThere()) {
        LogSkippedLoad(SceneToLoad());
        co_return GoToNextBehaviour();
    }
    const auto island = _islands.Get(Behaviour().CampaignId);
    const auto teamId = co_await SaveTeam();
    // The gateway calls take time, and the tutorial may have left this step meanwhile. The shared
    // state is written only below, so an abandoned jump leaves it unchanged.
    if (!IsCurrent()) co_return;
    _labyrinth.SetCurrentIslandId(island->Id);
    _globalState.CurrentDungeonIdState.Update(Behaviour().DungeonId);
    _globalState.PlayerTeamIdState.Update(teamId);

    // The spinner goes first, so that the overlay is the current screen which
    // CloseAllExceptCurrent keeps.
    spinner.reset();
    if (!IgnoreLoadingScreen) {
        Completion<> isCovered;
        _uiService.CreateAndShow(UiId::LoadingOverlay, {}, {}, {*this, [isCovered] { isCovered.Set(); }});
        // Waits until the overlay is shown; otherwise the player would see the screens beneath it
        // close.
        co_await isCovered.task();
        _uiService.CloseAllExceptCurrent();
    }
    _ftueService.GoToNextStepBehaviour();
    _scenes.LoadScene(SceneToLoad());
}

const char* FtueForceGoToCombatBehaviour::SceneToLoad() const {
    // ForceGoToCombat at another location than Main also leads to the tutorial's battle, as
    // ForceGoToFtueCombat does at any location.
    const bool isOrdinary =
        Behaviour().Type == FtueStepBehaviourType::ForceGoToCombat && Behaviour().Location == Locations::Main;
    return isOrdinary ? SceneNames::GetCorrectCombatScene() : SceneNames::FtueHybridCombat;
}

bool FtueForceGoToCombatBehaviour::IsAlreadyThere() const {
    // The scene alone isn't enough: with the same scene but another dungeon or island, it is
    // loaded again.
    return _scenes.IsSceneLoaded(SceneToLoad()) && Behaviour().DungeonId == _globalState.CurrentDungeonIdState.Get() &&
           Behaviour().CampaignId == _labyrinth.CurrentIslandId.Value();
}

/// A character that the player doesn't own leaves its slot empty.
Task<Guid> FtueForceGoToCombatBehaviour::SaveTeam() {
    const auto teams = co_await _gateway.PlayerTeam().GetAsync();
    const auto teamId = teams.at(0)->Id;
    const auto owned = co_await _gateway.PlayerCombatants().GetPlayerCombatantsAsync();
    std::vector<Guid> combatantIds;
    for (const auto& character : Behaviour().Characters) {
        const auto hero = FindOrNull(owned, IdOf(character), [](const auto& each) { return each->CharacterId; });
        // The list holds ids of the player's own combatants, not of characters, and keeps the
        // record's order. With three characters of which the second isn't owned, it is first id,
        // empty id, third id.
        combatantIds.push_back(hero ? hero->Id : Guid());
    }
    const auto saved = co_await _gateway.PlayerTeam().SetCombatantsAsync(teamId, combatantIds);
    // Brings the cached team in line with the saved one, so that readers of TeamService don't see
    // the old line-up.
    for (const auto& cached : _teams.GetAll())
        if (cached->Team()->Id == teamId) cached->SetTeam(saved);
    co_return teamId;
}

// ---- to the maps

Task<> FtueForceGoToMainBehaviour::ExecuteAsync() {
    if (!co_await VerifyInternetConnection()) co_return;
    // Cleared even if the main scene is already loaded, so no earlier result remains for it.
    _globalState.CombatResultState.Update(nullptr);
    if (_scenes.IsSceneLoaded(SceneNames::Main)) {
        LogSkippedLoad(SceneNames::Main);
        co_return GoToNextBehaviour();
    }
    _ftueService.GoToNextStepBehaviour();
    _scenes.LoadScene(SceneNames::Main);
    _uiService.CloseAllExceptCurrent();
}

Task<> FtueForceGoToFtueLabyrinthBehaviour::ExecuteAsync() {
    if (!co_await VerifyInternetConnection()) co_return;
    // Done in both cases, so the next step starts from the root screen even when no scene is
    // loaded.
    _uiService.CloseUntilRoot();
    if (_scenes.IsSceneLoaded(SceneNames::FtueLabyrinth))
        LogSkippedLoad(SceneNames::FtueLabyrinth);
    else
        _scenes.LoadScene(SceneNames::FtueLabyrinth);
    GoToNextBehaviour();
}

} // namespace Korvane::Client
