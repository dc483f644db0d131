/*
 * Keeps at most one copied hint per pair in a map, so that each can be destroyed by its index.
 */
#include "client/combat/hud/hand/MergeIndicatorComponent.h"

namespace Korvane::Client {

void MergeIndicatorComponent::DisplayMergeEffect(int index, float middlePositionX) {
    // A hint that is already shown keeps its first position, even if the new x differs.
    if (_mergeIndicators.contains(index)) return;
    auto& indicator = Copy(*_vfxMergeIndicatorPrefab, _container);
    indicator.position.x = middlePositionX;
    _mergeIndicators[index] = indicator;
}

void MergeIndicatorComponent::HideMergeEffect(int index) {
    // An index without a hint extracts an empty node, so hiding it does nothing.
    if (const auto hidden = _mergeIndicators.extract(index)) hidden.mapped()->Destroy();
}

void MergeIndicatorComponent::HideAllMergeIndicators() {
    for (const auto& [index, indicator] : std::exchange(_mergeIndicators, {})) indicator->Destroy();
}

} // namespace Korvane::Client
