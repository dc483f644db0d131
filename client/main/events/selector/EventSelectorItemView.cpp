/*
 * Connects an entry's click to a callback and leaves its content to an initialiser.
 */
#include "client/main/events/selector/EventSelectorItemView.h"

namespace Korvane::Client {

void EventSelectorItemView::Initialize(const IslandEvent& islandEvent, IEventSelectorItemInitialiser& initialiser,
                                       EventListItemClickedDelegate onClicked, int index) {
    // The lambda keeps its own copies of the event and the index, because the reference parameter
    // may be gone when the click comes.
    Listen(_button->Clicked, [islandEvent, onClicked = std::move(onClicked), index] { onClicked(islandEvent, index); });
    initialiser.InitializeListItem(*this, islandEvent);
}

void EventSelectorItemView::SetTimer(const std::string& timerText) {
    _timer->SetActive(!timerText.empty());
    _timerText->text = timerText;
}

} // namespace Korvane::Client
