/*
 * Passes each call on to a fixed set of slots: Initialize hands them their assets and callbacks,
 * Reset clears them and SetRequirements fills them from the front.
 */
#include "client/main/events/levels/EventLevelSelectRequirementContainerView.h"
#include "client/services/dungeons/DungeonService.h"

namespace Korvane::Client {

void EventLevelSelectRequirementContainerView::Initialize(
    const std::shared_ptr<const HeroCollectionListItemAssets>& assets,
    const EventLevelSelectRequirementView::Callbacks& callbacks) {
    for (const auto& slot : _requirementViews) slot->Initialize(assets, callbacks);
}

void EventLevelSelectRequirementContainerView::Reset() {
    for (const auto& slot : _requirementViews) slot->Reset();
}

void EventLevelSelectRequirementContainerView::SetRequirements(const std::vector<DungeonRequiredHeroResult>& results) {
    // With 3 slots, 5 results fill all 3 and the last 2 are dropped; 1 result leaves the other 2
    // slots as they were, so call Reset before a shorter list.
    for (std::size_t i = 0; i < std::min(results.size(), _requirementViews.size()); ++i) {
        const auto& required = *results[i].RequirementModel->Blueprint;
        _requirementViews[i]->Setup(results[i].CharacterModel, required.MinimumHeroLevel, required.MinimumHeroStars);
    }
}

} // namespace Korvane::Client
