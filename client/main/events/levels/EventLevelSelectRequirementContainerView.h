#pragma once
#include "client/main/events/levels/EventLevelSelectRequirementView.h"

namespace Korvane::Client {
struct DungeonRequiredHeroResult;

/// The slots for the heroes whom a level requires.
class EventLevelSelectRequirementContainerView : public Component {
public:
    void Initialize(const std::shared_ptr<const HeroCollectionListItemAssets>& assets,
                    const EventLevelSelectRequirementView::Callbacks& callbacks);
    void Show(bool show) { object().SetActive(show); }
    /// Hides all slots.
    void Reset();
    /// Shows as many as there are slots.
    void SetRequirements(const std::vector<DungeonRequiredHeroResult>& results);
    BOOST_DESCRIBE_CLASS(EventLevelSelectRequirementContainerView, (Component), (), (), (_requirementViews))

private:
    std::vector<Ref<EventLevelSelectRequirementView>> _requirementViews;
};

} // namespace Korvane::Client
