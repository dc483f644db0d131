#include "client/tutorial/views/guides/FtueInteractionBlockerView.h"

namespace Korvane::Client {

void FtueInteractionBlockerView::OnExecute() {
    const auto type = Behaviour().Type;
    if (type == FtueStepBehaviourType::BlockUserInteractionOnRect)
        _target = FtueTarget::Find(Behaviour(), "block user interaction");
    if (type == FtueStepBehaviourType::AllowUserInteraction) object().Destroy(); // a block that follows makes a new one
    GoToNextBehaviour();
}

void FtueInteractionBlockerView::LateUpdated() {
    if (!_target) return;
    const auto area = _target->RectIn(object());
    auto& block = *_blockRectTransform;
    block.anchorMin = block.anchorMax = block.pivot = vec2(0.5f);
    block.position = vec3(area.center(), 0);
    block.size = area.size;
}

} // namespace Korvane::Client
