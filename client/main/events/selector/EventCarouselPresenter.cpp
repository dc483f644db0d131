#include "client/main/events/selector/EventCarouselPresenter.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/time/IDateTimeService.h"
#include "client/main/events/selector/EventCarouselView.h"
#include "client/main/events/selector/EventSelectorView.h"
#include "client/services/time/ITimekeeperAdapter.h"
#include "common/tasks/ScopedFlag.h"
#include "common/tasks/Waits.h"
#include <algorithm>
#include <cmath>

namespace Korvane::Client {

void EventCarouselPresenter::Initialize(EventCarouselView& view) {
    _view = view;
    ShowEvents();
}

void EventCarouselPresenter::ShowEvents() {
    _runs = _eventService.GetAllCurrentEventInstances();
    _events = PairWithIslands(_runs, &Model::EventInstance::End, _islandService);
    _itemViews.clear();
    _currentItemIndex = 0;
    _view->SetVisible(!_events.empty());
    _view->SetEventList(_events, [this](const IslandEvent& islandEvent, int) { EnterEventSelection(islandEvent); });
    _view->SetScrollable(PageCount() > 1);
    if (PageCount() > 1)
        _view->SetActivePaginator(0);
    else
        _view->HidePaginators();
}

/// An event's next run is only known after the last one has ended, whose results the player may look at until midnight.
Task<> EventCarouselPresenter::LoadEventsOfNewDay() {
    const auto isCurrent = [this] {
        return _eventService.DayOfInstances() == _dateTimeService.CurrentUtcTime().Date();
    };
    if (isCurrent() || _isLoading) co_return;
    const ScopedFlag loading(_isLoading);
    co_await _eventService.RefreshAsync();
    if (!isCurrent()) co_await RealTimeDelay(RetryDelay);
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
    if (_time >= RefreshTimeThreshold) {
        LoadEventsOfNewDay();
        if (_eventService.GetAllCurrentEventInstances() != _runs) ShowEvents();
        RefreshTimers();
    }
    if (_switchCategoryTime >= SwitchCategoryThreshold) GoToPosition(_currentItemIndex);
}

void EventCarouselPresenter::RefreshTimers() {
    _time = 0;
    for (int i = 0; i < PageCount(); ++i)
        _itemViews[i]->SetTimer(GetEventTimerText(_eventService.GetRemainingTime(*_events[i].Instance)));
}

void EventCarouselPresenter::GoToPosition(int page) {
    _switchCategoryTime = 0;
    if (PageCount() < 2) return;
    _currentItemIndex = (page + 1) % PageCount();
    _view->SetContentPosition(-_view->GetRectWidth() / float(PageCount()) * float(page));
    _view->SetActivePaginator(page);
}

void EventCarouselPresenter::SetActiveEventPaginator(float position) {
    if (PageCount() < 2) return;
    _switchCategoryTime = 0;
    _view->SetActivePaginator(int(position * float(PageCount())));
}

void EventCarouselPresenter::EndSwipe(float position) {
    const int last = PageCount() - 1;
    GoToPosition(std::clamp(int(std::round(position * float(last))), 0, last));
}

} // namespace Korvane::Client
