/*
 * Fills the event selector and follows the highlighted event. Initialize loads running and coming
 * runs into one list, passes it to the view and highlights an entry; clicks on entries come back
 * to SetHighlightedEvent. That stores the event and clears the last shown minutes, the two pieces
 * of state from which the ticks refresh the timer.
 */
#include "client/main/events/selector/EventSelectorPresenter.h"
#include "client/main/events/selector/EventSelectorView.h"
#include <algorithm>
#include <functional>

namespace Korvane::Client {

void EventSelectorPresenter::Initialize(EventSelectorView& view, const EventSelectorState& state) {
    _view = &view;
    view.EventLoadingHandler();
    LoadEvents();
    SetUpView(state.InitialEventId);
    view.EventsLoadedHandler();
}

void EventSelectorPresenter::LoadEvents() {
    using Model::EventInstance;
    // Running events come first, by their end. The coming ones are sorted apart, by their start,
    // and appended.
    _islandEvents = PairWithIslands(_eventService.GetAllCurrentEventInstances(), &EventInstance::End, _islandService);
    std::ranges::move(PairWithIslands(_eventService.GetComingSoonEvents(), &EventInstance::Start, _islandService),
                      std::back_inserter(_islandEvents));
}

void EventSelectorPresenter::SetUpView(const std::string& initialEventId) {
    _view->SetHighlightedEventActive(!_islandEvents.empty());
    _view->SetNoEventsTextActive(_islandEvents.empty());
    _view->SetContentFrameActive(_islandEvents.size() > ContentFrameActiveThreshold);
    // Without events nothing is highlighted, so OnUpdateTick finds the optional empty and does
    // nothing.
    if (_islandEvents.empty()) return;
    // Has to precede SetHighlightedEvent, which makes the view index into the entries created
    // here.
    _view->SetEventList(_islandEvents, std::bind_front(&EventSelectorPresenter::SetHighlightedEvent, this));
    const auto initial =
        std::ranges::find(_islandEvents, initialEventId, [](const auto& each) { return each.Instance->EventId; });
    // An id that matches no listed run falls back to the first entry.
    const int index = initial == _islandEvents.end() ? 0 : int(initial - _islandEvents.begin());
    SetHighlightedEvent(_islandEvents[index], index);
}

void EventSelectorPresenter::InitializeListItem(EventSelectorItemView& view, const IslandEvent& islandEvent) {
    view.SetTitle(islandEvent.Island->Name);
    view.SetImage(islandEvent.Island->AssetsId);
    view.SetSelectedFrameActive(false);
    const auto& run = *islandEvent.Instance;
    view.SetEndsSoonActive(ContainsEvent(_eventService.GetEndingSoonEvents(), run.EventId));
    // The match is by event, so a running run would also match a later run of the same event.
    // IsAvailable keeps the badge off it.
    view.SetComingSoonActive(ContainsEvent(_eventService.GetComingSoonEvents(), run.EventId) &&
                             !_eventService.IsAvailable(run));
}

void EventSelectorPresenter::SetHighlightedEvent(const IslandEvent& islandEvent, int index) {
    _highlightedIslandEvent = islandEvent;
    _view->SetCurrentHighlightedFrame(index);
    _view->SetHighlightedTitle(islandEvent.Island->Name);
    _view->SetHighlightedDescription(islandEvent.Island->Description);
    _view->SetHeaderImage(islandEvent.Island->AssetsId);
    const bool isAvailable = _eventService.IsAvailable(*islandEvent.Instance);
    _view->SetGoButtonActive(isAvailable);
    _view->SetTimerActive(isAvailable);
    // Forces a write: with 90 minutes left on both the old and the new event, UpdateTimer would
    // otherwise return early.
    _remainingTimeInMinutes.reset();
    UpdateTimer();
}

void EventSelectorPresenter::OnUpdateTick() {
    if (_highlightedIslandEvent) UpdateTimer();
}

void EventSelectorPresenter::UpdateTimer() {
    const auto remaining = _eventService.GetRemainingTime(*_highlightedIslandEvent->Instance);
    const auto minutes = std::chrono::duration_cast<std::chrono::minutes>(remaining);
    // The cast cuts off the seconds: 5:59 and 5:01 both give 5, so the second changes nothing,
    // while 4:59 gives 4 and is written. An empty optional equals no number, so the first call
    // after a reset goes through.
    if (std::exchange(_remainingTimeInMinutes, minutes) == minutes) return;
    _view->SetRemainingTime(GetEventTimerText(remaining));
    if (remaining < TimeSpan(0)) _view->SetGoButtonActive(false);
}

void EventSelectorPresenter::GoToEventScreen() const {
    // Asked again at the press, as the run may have ended since the button was last set.
    if (_eventService.IsAvailable(*_highlightedIslandEvent->Instance))
        _view->GoToEventScreen(*_highlightedIslandEvent);
    else
        _view->ShowExpiredEventPopup();
}

} // namespace Korvane::Client
