/*
 * Moves the boat between two authored points. A trip first attaches the boat to the target island,
 * which resets anything still running, then starts two independent routines: one places the boat
 * frame by frame, the other times the moving animation.
 */
#include "client/map/labyrinth/sea/LabyrinthBoatView.h"
#include "client/map/labyrinth/sea/LabyrinthBoatPresenter.h"
#include "engine/animation/animator/Animator.h"

namespace Korvane::Client {

/// Not in `Created`, for the presenter gives the boat another parent.
void LabyrinthBoatView::Started() { _presenter->Initialize(*this); }
void LabyrinthBoatView::Destroyed() { _presenter->Dispose(); }

void LabyrinthBoatView::ForceMoveToIsland(const std::string& islandId) { _presenter->MoveToIslandAsync(islandId); }

void LabyrinthBoatView::Move(const LabyrinthMapNodesConfiguration& config, const std::string& islandId) {
    if (!AttachTo(islandId)) return;
    Start(Travel(&config));
    Start(AnimateMovement(config.boatAnimationTime));
}

void LabyrinthBoatView::ForceBoatToFinalPosition(const LabyrinthMapNodesConfiguration& config,
                                                 const std::string& islandId) {
    if (AttachTo(islandId)) PlaceOnTrip(config, 1);
}

bool LabyrinthBoatView::AttachTo(const std::string& islandId) {
    const auto island = FindIslandView(_islandViews, islandId);
    if (!island) return false;
    // StopAll can cut AnimateMovement off before it clears its flag, so the flag and the trail are
    // reset here. An island without a view returns earlier and leaves the current trip running.
    StopAll();
    _animator->SetBool(AnimationMoveBool, false);
    _trail->SetActive(false);
    object().SetParent(island->object(), true);
    return true;
}

void LabyrinthBoatView::PlaceOnTrip(const LabyrinthMapNodesConfiguration& config, float fraction) {
    const auto &from = *config.boatInitialPosition, &to = *config.boatFinalPosition;
    object().position = Lerp(from.WorldPosition(), to.WorldPosition(), fraction);
    object().angles = Lerp(from.angles, to.angles, fraction);
    object().scale = Lerp(from.scale, to.scale, fraction);
}

Routine LabyrinthBoatView::Travel(const LabyrinthMapNodesConfiguration* config) {
    const auto& world = World::Get();
    for (const double start = world.time; world.time < start + config->boatTravelTime;) {
        // With a travel time of 4, one second in asks the curve for 0.25. A time of 0 skips the
        // loop, so nothing is divided by zero.
        PlaceOnTrip(*config, config->boatAnimationCurve.At((world.time - start) / config->boatTravelTime));
        co_await NextFrame();
        // Switched on a frame after the first placement, so the jump to the start leaves no trail.
        _trail->SetActive(true);
    }
}

Routine LabyrinthBoatView::AnimateMovement(double seconds) {
    _animator->SetBool(AnimationMoveBool, true);
    if (seconds > 0) co_await Seconds{seconds};
    _animator->SetBool(AnimationMoveBool, false);
}

} // namespace Korvane::Client
