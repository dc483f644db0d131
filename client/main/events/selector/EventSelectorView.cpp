#include "client/main/events/selector/EventSelectorView.h"
#include "client/foundation/screens/IUiService.h"
#include <algorithm>
#include "client/main/events/levels/EventLevelSelectState.h"
#include "client/main/events/ExpiredEventPopup.h"

namespace Korvane::Client {

void EventSelectorView::Construct(const EventService& events, const IIslandService& islands,
                                  const IDiContainerAdapter& container) {
    _eventService = &events;
    _islandService = &islands;
    _container = &container;
}

void EventSelectorView::InitializeInternal() {
    RegisterCloseButton(*_closeButton);
    RegisterHomeButton(*_homeButton);
    Listen(_goButton->Clicked, [this] { GoToEventScreen(); });

    _islandEvents =
        PairWithIslands(_eventService->GetAllCurrentEventInstances(), &Model::EventInstance::End, *_islandService);
    for (auto& coming :
         PairWithIslands(_eventService->GetComingSoonEvents(), &Model::EventInstance::Start, *_islandService))
        if (std::ranges::count(_islandEvents, coming.Instance, &IslandEvent::Instance) == 0) // may be current by UTC
            _islandEvents.push_back(std::move(coming));

    _noEventsText->SetActive(_islandEvents.empty());
    _highlightedEvent->SetActive(!_islandEvents.empty());
    _contentFrame->SetActive(_islandEvents.size() > ContentFrameActiveThreshold);
    if (_islandEvents.empty()) return;
    for (std::size_t i = 0; i < _islandEvents.size(); ++i) AddEntry(i);
    const auto initial = std::ranges::find(_islandEvents, State().InitialEventId,
                                           [](const auto& each) { return each.Instance->EventId; });
    SetHighlightedEvent(initial == _islandEvents.end() ? 0 : initial - _islandEvents.begin());
}

void EventSelectorView::AddEntry(std::size_t index) {
    const auto& run = *_islandEvents[index].Instance;
    auto& entry =
        _container->InstantiateTemplateForComponent<EventSelectorItemView>(_entryTemplate->object(), _content);
    entry.Initialize(_islandEvents[index], [this, index] { SetHighlightedEvent(index); });
    entry.SetEndsSoonActive(ContainsEvent(_eventService->GetEndingSoonEvents(), run.EventId));
    entry.SetComingSoonActive(ContainsEvent(_eventService->GetComingSoonEvents(), run.EventId) &&
                              !_eventService->IsAvailable(run));
    _entries.emplace_back(entry);
}

void EventSelectorView::SetHighlightedEvent(std::size_t index) {
    _entries[std::exchange(_currentEventIndex, index)]->SetSelectedFrameActive(false);
    _entries[index]->SetSelectedFrameActive(true);
    const auto& [island, run] = _islandEvents[index];
    _headerTitle->text = island->Name;
    _headerDescription->text = island->Description;
    _headerImage->Show(island->AssetsId, EventBannerView::MainScreenBanner);
    const bool isAvailable = _eventService->IsAvailable(*run);
    _goButton->object().SetActive(isAvailable);
    _timer->SetActive(isAvailable);
    _remainingTimeInMinutes.reset();
    UpdateTimer();
}

void EventSelectorView::UpdateTimer() {
    if (_islandEvents.empty()) return;
    const auto remaining = _eventService->GetRemainingTime(*_islandEvents[_currentEventIndex].Instance);
    const auto minutes = std::chrono::duration_cast<std::chrono::minutes>(remaining);
    if (std::exchange(_remainingTimeInMinutes, minutes) == minutes) return;
    _timerText->text = GetEventTimerText(remaining);
    if (remaining < TimeSpan(0)) _goButton->object().SetActive(false);
}

void EventSelectorView::GoToEventScreen() {
    const auto& [island, run] = _islandEvents[_currentEventIndex];
    if (!_eventService->IsAvailable(*run)) return ShowExpiredEventPopup(uiService());
    uiService().CreateAndShow(UiId::EventLevelSelectionScreen,
                              EventLevelSelectState{.IslandId = island->Id, .EventId = run->Id});
}

} // namespace Korvane::Client
