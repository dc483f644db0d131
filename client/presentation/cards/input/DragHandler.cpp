/*
 * Tracks the one card being dragged and passes its start, moves and end on to the listeners.
 * `_currentCard` is the whole state: it is set on begin, checked against the card in each later
 * call, and cleared on end.
 */
#include "client/presentation/cards/input/DragHandler.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/presentation/cards/CardView.h"

namespace Korvane::Client {

DragHandler::DragHandler(ISignalBusAdapter& signalBus, const IUiService& uiService)
    : _uiService(uiService),
      _httpClientErrors(signalBus, [this](auto&) { MainQueue::Post([this] { DisableInput(); }); }) {}

void DragHandler::OnBeginDragging(CardView& card) {
    // A card refused here never becomes current, so its later moves and end are dropped too.
    if (IsDragging() || !_isInputEnabled) return;
    _currentCard = card;
    OnStartDraggingCallback(card);
}

void DragHandler::OnDragging(CardView& card, vec2 delta, bool isNearHand) const {
    if (IsDragging(card)) OnDraggingCallback(card, delta, isNearHand);
}

void DragHandler::OnEndDragging(CardView& card, bool isDropped) {
    if (!IsDragging(card)) return;
    // Cleared before the callback, so that a listener already sees no drag in progress.
    _currentCard = {};
    OnEndDraggingCallback(card, isDropped && !_uiService.GetById(UiId::GenericDialog));
}

void DragHandler::DisableInput() {
    // The flag goes first, so a listener to the cancelled drag can't begin another one.
    _isInputEnabled = false;
    if (IsDragging()) OnEndDragging(*_currentCard, false);
}

} // namespace Korvane::Client
