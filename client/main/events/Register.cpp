/*
 * Enters the event screens' state factories in AssetTypes and their views in ComponentTypes, with
 * no container involved.
 */
#include "client/main/events/Register.h"
#include "client/main/events/levels/EventLevelSelectScreenView.h"
#include "client/main/events/selector/EventCarouselView.h"
#include "client/main/events/selector/EventSelectorView.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void RegisterEvents() {
    AssetTypes::Add<EventIslandSelectScreenStateFactory>();
    AssetTypes::Add<EventLevelSelectStateFactory>();
    // EventBannerView and the smaller level views get no include of their own; they come in
    // through the headers above, so dropping one of those can break this list.
    ComponentTypes::Add<EventBannerView>();
    ComponentTypes::Add<EventCarouselView>();
    ComponentTypes::Add<EventLevelSelectContainerView>();
    ComponentTypes::Add<EventLevelSelectHeaderView>();
    ComponentTypes::Add<EventLevelSelectRequirementContainerView>();
    ComponentTypes::Add<EventLevelSelectRequirementView>();
    ComponentTypes::Add<EventLevelSelectScreenView>();
    ComponentTypes::Add<EventLevelView>();
    ComponentTypes::Add<EventSelectorItemView>();
    ComponentTypes::Add<EventSelectorView>();
}

} // namespace Korvane::Client
