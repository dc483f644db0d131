/*
 * Builds the selector screen and carries out what the presenter asks. Construct must come first,
 * since it stores the presenter and makes the pool from which SetEventList takes its entries.
 * During InitializeInternal the presenter calls back into the view to show the list and the first
 * highlight.
 */
#include "client/main/events/selector/EventSelectorView.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/main/events/levels/EventLevelSelectState.h"
#include "client/widgets/messages/ExpiredEventPopup.h"

namespace Korvane::Client {

void EventSelectorView::Construct(std::shared_ptr<EventSelectorPresenter> presenter,
                                  const GameObjectPoolFactory<EventSelectorItemView>& poolFactory) {
    _presenter = std::move(presenter);
    _entryPool = poolFactory.Create(*_entryTemplate);
}

void EventSelectorView::InitializeInternal() {
    RegisterCloseButton(*_closeButton);
    RegisterHomeButton(*_homeButton);
    _presenter->Initialize(*this, State());
    Listen(_goButton->Clicked, [this] { _presenter->GoToEventScreen(); });
}

void EventSelectorView::SetEventList(const IslandEvents& islandEvents, const EventListItemClickedDelegate& onClicked) {
    // An entry's click index is also its position in _events. Entries are appended, so the two
    // agree only while the list is filled once.
    for (int i = 0; i < std::ssize(islandEvents); ++i)
        _events.emplace_back(_entryPool->GetItem(_content))->Initialize(islandEvents[i], *_presenter, onClicked, i);
}

void EventSelectorView::SetCurrentHighlightedFrame(int index) {
    // The old frame goes off before the new one goes on. At the first highlight of entry 0 both
    // are the same entry, and the reverse order would leave it without a frame.
    _events[std::exchange(_currentEventIndex, index)]->SetSelectedFrameActive(false);
    _events[index]->SetSelectedFrameActive(true);
}

void EventSelectorView::SetRemainingTime(const std::string& text) {
    _timerPill->SetActive(!text.empty());
    _timerText->text = text;
}

void EventSelectorView::GoToEventScreen(const IslandEvent& islandEvent) const {
    // The EventId field receives the run's own Id, not the event's id with which InitialEventId is
    // compared.
    uiService().CreateAndShow(
        UiId::EventLevelSelectionScreen,
        EventLevelSelectState{.IslandId = islandEvent.Island->Id, .EventId = islandEvent.Instance->Id});
}

// The qualification reaches the free function; the bare name would find this method.
void EventSelectorView::ShowExpiredEventPopup() const { Client::ShowExpiredEventPopup(uiService()); }

} // namespace Korvane::Client
