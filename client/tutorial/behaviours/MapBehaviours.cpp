/*
 * Prepares the map and the choice of battle for later tutorial steps. The steps write to the
 * shared LabyrinthService and GlobalStateService, from which other code such as the jump into a
 * battle reads the current island and dungeon. Loading an island and choosing a battle first need
 * a connection, and end without advancing if there is none.
 */
#include "client/tutorial/behaviours/MapBehaviours.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/map/labyrinth/LabyrinthView.h"
#include "client/map/labyrinth/layout/LabyrinthLoader.h"
#include "client/services/roster/TeamService.h"
#include "client/tutorial/ObjectTagService.h"
#include "engine/stage/Camera.h"

namespace Korvane::Client {

Task<> FtueLoadIslandBehaviour::ExecuteAsync() {
    if (!co_await VerifyInternetConnection()) co_return;
    const auto scene = co_await _loader.LoadLabyrinthSceneAsync(Behaviour().CampaignId, false);
    // The first child is taken as the island and moved in place of the scene itself, so the loaded
    // scene must have at least one child.
    auto& island = scene->children()[0];
    island.SetWorldPosition(Behaviour().Position);
    island.SetWorldRotation(FromAngles(Behaviour().Rotation));
    // Otherwise the added scene's cameras could draw besides the one in use.
    for (const auto& camera : island.GetAllInChildren<Camera>(true)) camera->object().SetActive(false);
    GoToNextBehaviour();
}

Task<> FtueSetNextBattleDataBehaviour::ExecuteAsync() {
    if (!co_await VerifyInternetConnection()) co_return;
    // Takes the first cached team, so the teams must have been loaded before this step.
    _globalState.PlayerTeamIdState.Update(_teams.GetAll().at(0)->Team()->Id);
    _globalState.CurrentDungeonIdState.Update(Behaviour().DungeonId);
    _labyrinth.SetCurrentIslandId(Behaviour().CampaignId);
    GoToNextBehaviour();
}

void FtueSetCurrentIslandOnLabyrinthBehaviour::OnExecute() {
    _labyrinth.SetCurrentIslandId(Behaviour().IslandId);
    _labyrinth.IsOnExhibitionMode.Set(Behaviour().IslandId.empty());
    GoToNextBehaviour();
}

void FtueForceUnlockIslandAnimationBehaviour::OnExecute() {
    const auto map = GetObjectByTag("MainLabyrinth").GetInChildren<LabyrinthView>();
    map->SetIslandsToUnlock({Behaviour().CampaignId});
    if (!map->TryPlayUnlockAnimation())
        throw InvalidOperationException("The island \"" + Behaviour().CampaignId + "\" is not on the map.");
    // Without the wait, the next step may begin while the animation is still playing.
    if (!Behaviour().WaitForAnimation) return GoToNextBehaviour();
    _labyrinth.IsUnlockIslandAnimation.Set(true);
    _animationEnded = _labyrinth.IsUnlockIslandAnimation.Changed.Subscribe([this](bool, bool isPlaying) {
        // Posting lets the change notification finish first, so that advancing doesn't release the
        // subscription from inside its own call.
        if (!isPlaying) MainQueue::Post(Callback(*this, [this] { GoToNextBehaviour(); }));
    });
}

} // namespace Korvane::Client
