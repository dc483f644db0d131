#pragma once
#include "client/foundation/messages/TemporaryListeners.h"
#include "engine/math/Math.h"
#include "engine/scene/Ref.h"
#include "gateway/ErrorHandlingHttpClient.h"

namespace Korvane::Client {
using namespace Engine;
class CardView;
class IUiService;

/// Lets one card at a time be dragged, and ignores the others meanwhile. A failed gateway call disables it.
class DragHandler {
public:
    DragHandler(ISignalBusAdapter& signalBus, const IUiService& uiService);

    Common::Event<CardView&> OnStartDraggingCallback;
    /// With the pointer's delta in pixels, and whether it is over the hand or near it.
    Common::Event<CardView&, vec2, bool> OnDraggingCallback;
    Common::Event<CardView&, bool> OnEndDraggingCallback; // true if the player dropped it, false if it was cancelled

    void OnBeginDragging(CardView& card);
    void OnDragging(CardView& card, vec2 delta, bool isNearHand) const;
    /// A drop behind a dialog counts as cancelled.
    void OnEndDragging(CardView& card, bool isDropped);

    const Ref<CardView>& CurrentCard() const { return _currentCard; }
    bool IsDragging() const { return bool(_currentCard); }
    bool IsDragging(const CardView& card) const { return _currentCard.get() == &card; }

    void EnableInput() { _isInputEnabled = true; }
    /// Cancels the current drag.
    void DisableInput();

private:
    const IUiService& _uiService;
    const TemporarySignalListener<Gateway::HttpClientErrorSignal> _httpClientErrors;
    Ref<CardView> _currentCard;
    bool _isInputEnabled = true;
};

} // namespace Korvane::Client
