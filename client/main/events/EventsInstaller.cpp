/*
 * Gives the container the event service, factories and presenters, and enters the event screens'
 * types in the static registries. The container makes the objects that code asks for; the
 * registries serve the types that content names.
 */
#include "client/main/events/EventsInstaller.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/main/events/levels/EventLevelSelectScreenPresenter.h"
#include "client/main/events/levels/EventLevelSelectScreenView.h"
#include "client/main/events/selector/EventCarouselView.h"
#include "client/main/events/selector/EventSelectorView.h"
#include "client/services/time/ITimekeeperAdapter.h"
#include "common/container/Container.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void InstallEvents(Container& container) {
    // One shared instance, because EventService caches its lists: a second one would start empty.
    container.Bind<EventService>().AsSingle();
    // EventLevelSelectContainerView keeps a pointer to its factory, so the factory must outlive
    // that view.
    container.Bind<EventLevelView::Factory>().AsSingle();
    container.Bind<GameObjectPoolFactory<EventSelectorItemView>>().AsSingle();
    // Each request gets a new presenter, so state from one screen doesn't reach another.
    container.Bind<EventCarouselPresenter>().AsTransient();
    container.Bind<EventSelectorPresenter>().AsTransient();
    container.Bind<EventLevelSelectScreenPresenter>().AsTransient();
}

void RegisterEvents() {
    AssetTypes::Add<EventIslandSelectScreenStateFactory>();
    AssetTypes::Add<EventLevelSelectStateFactory>();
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
