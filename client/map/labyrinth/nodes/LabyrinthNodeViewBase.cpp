/*
 * Links a tappable place to the labyrinth's state: island changes and finished camera moves reach
 * subclasses through virtual hooks, and ended timelines through a single stored callback. Since
 * one player and one callback serve all the timelines, starting another drops whatever was to
 * follow the last.
 */
#include "client/map/labyrinth/nodes/LabyrinthNodeViewBase.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/map/labyrinth/layout/LabyrinthPathView.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/input/DoubleTap.h"
#include "engine/stage/Collider.h"

namespace Korvane::Client {

void LabyrinthNodeViewBase::Created() {
    Listen(_labyrinthService->CurrentIslandId.Changed, [this](auto&, auto& current) { OnIslandIdChange(current); });
    Listen(_labyrinthService->CameraMovementFinished, [this](bool finished) {
        if (finished) OnCameraMovementFinished();
    });
    Listen(_playableDirector->Stopped, [this](TimelinePlayer& player) {
        // Cleared before the call, so the callback can itself use PlayAnimation with a follow-up,
        // as a node's pop-up does when it goes on to the unlock timeline.
        const auto callback = std::exchange(_onAnimationEnded, nullptr);
        if (callback && player.running()) callback();
    });
}

void LabyrinthNodeViewBase::SetTakesTaps(bool takesTaps) {
    // Tested before the collider changes, so only the switch from off to on calls IgnoreDoubleTap.
    if (takesTaps && !_collider->enabled()) IgnoreDoubleTap(object());
    _collider->SetEnabled(takesTaps);
}

void LabyrinthNodeViewBase::Click() {
    if (_collider->enabled() && !_labyrinthService->IsInCameraMovement && !_labyrinthService->IsUnlockIslandAnimation)
        OnNodeClickCallback();
}

void LabyrinthNodeViewBase::PlayAvailabilityAnimation(bool isAvailable) {
    PlayAnimation(isAvailable ? _animationUnlock : _animationPopUp);
}

void LabyrinthNodeViewBase::PlayAnimation(std::shared_ptr<const Timeline> timeline, std::function<void()> callback) {
    _onAnimationEnded = std::move(callback);
    _playableDirector->Play(std::move(timeline));
}

void LabyrinthNodeViewBase::SetPathLocked() {
    for (const auto& path : LabyrinthPathViews) path->SetLocked();
}

void LabyrinthNodeViewBase::PlayPathAnimationDotted() {
    for (const auto& path : LabyrinthPathViews) path->PlayAnimationDotted();
}

void LabyrinthNodeViewBase::PlayPathAnimationCompleted() {
    for (const auto& path : LabyrinthPathViews) path->PlayAnimationCompleted();
}

} // namespace Korvane::Client
