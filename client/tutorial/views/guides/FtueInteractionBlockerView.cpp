/*
 * Lays the block over the target's rectangle again at each late update, so that it follows a
 * target that moves.
 */
#include "client/tutorial/views/guides/FtueInteractionBlockerView.h"

namespace Korvane::Client {

void FtueInteractionBlockerView::OnExecute() {
    if (Behaviour().Type == FtueStepBehaviourType::BlockUserInteractionOnRect)
        _target = FtueTarget::Find(Behaviour(), "block user interaction");
    GoToNextBehaviour();
}

void FtueInteractionBlockerView::OnExit() {
    object().Destroy(); // first, so that a block that follows makes a new one
    GoToNextBehaviour();
}

void FtueInteractionBlockerView::LateUpdated() {
    if (!_target) return;
    const auto area = _target->RectIn(object());
    auto& block = *_blockRectTransform;
    // With anchors and pivot all at the centre, the rectangle's centre and size can be used as
    // they are.
    block.anchorMin = block.anchorMax = block.pivot = vec2(0.5f);
    block.position = vec3(area.center(), 0);
    block.size = area.size;
}

} // namespace Korvane::Client
