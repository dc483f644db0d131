#include "client/main/events/selector/EventCarouselPresenter.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/main/events/selector/EventCarouselView.h"
#include "client/main/events/selector/EventSelectorView.h"
#include "client/services/time/ITimekeeperAdapter.h"
#include <algorithm>
#include <cmath>

namespace Korvane::Client {

void EventCarouselPresenter::Initialize(EventCarouselView& view) {
    _view = view;
    _events = PairWithIslands(_eventService.GetAllCurrentEventInstances(), &Model::EventInstance::End, _islandService);
    if (_events.empty()) return view.Hide();
    view.SetEventList(_events, [this](const IslandEvent& islandEvent, int) { EnterEventSelection(islandEvent); });
    if (PageCount() > 1) return view.SetActivePaginator(0);
    view.HidePaginators();
    view.StopScrolling();
}

void EventCarouselPresenter::InitializeListItem(EventSelectorItemView& view, const IslandEvent& islandEvent) {
    view.SetTitle(islandEvent.Island->Name);
    view.SetImage(islandEvent.Island->AssetsId);
    view.SetEndsSoonActive(ContainsEvent(_eventService.GetEndingSoonEvents(), islandEvent.Instance->EventId));
    view.SetComingSoonActive(false);
    view.SetSelectedFrameActive(false);
    view.SetDarkenedGradient(true);
    _itemViews.emplace_back(view);
}

void EventCarouselPresenter::EnterEventSelection(const IslandEvent& islandEvent) const {
    _uiService.CreateAndShow(UiId::EventSelectorScreen,
                             EventSelectorState{.InitialEventId = islandEvent.Instance->EventId});
}

void EventCarouselPresenter::OnUpdateTick() {
    const float elapsed = _clocks.GetDefaultClock().deltaTime;
    _time += elapsed;
    _switchCategoryTime += elapsed;
    if (_time >= RefreshTimeThreshold) RefreshTimers();
    if (_switchCategoryTime >= SwitchCategoryThreshold) UpdateCategory();
}

void EventCarouselPresenter::RefreshTimers() {
    _time = 0;
    for (int i = 0; i < PageCount(); ++i)
        _itemViews[i]->SetTimer(GetEventTimerText(_eventService.GetRemainingTime(*_events[i].Instance)));
}

void EventCarouselPresenter::UpdateCategory() {
    _switchCategoryTime = 0;
    if (PageCount() < 2) return;
    GoToPosition(_currentItemIndex);
    _currentItemIndex = (_currentItemIndex + 1) % PageCount();
}

void EventCarouselPresenter::GoToPosition(int page) {
    _view->SetContentPosition(-_view->GetRectWidth() / float(PageCount()) * float(page));
    _view->SetActivePaginator(page);
}

void EventCarouselPresenter::SetActiveEventPaginator(float position) {
    if (PageCount() < 2) return;
    _switchCategoryTime = 0;
    _view->SetActivePaginator(int(position * float(PageCount())));
}

void EventCarouselPresenter::EndSwipe(float position) {
    if (PageCount() < 2) return;
    const int last = PageCount() - 1;
    GoToPosition(std::clamp(int(std::round(position * float(last))), 0, last));
}

} // namespace Korvane::Client
