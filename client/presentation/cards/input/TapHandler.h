#pragma once
#include "client/foundation/messages/TemporaryListeners.h"
#include "client/presentation/cards/input/CardsSettings.h"
#include "common/numbers/Guid.h"
#include "gateway/ErrorHandlingHttpClient.h"

namespace Korvane::Client {

struct CardTapSignal {
    Guid CardId;
    double Seconds; // from the press to the release
};
/// The card is still held. Its release is a tap.
struct CardLongTapSignal {
    Guid CardId;
};

/// A finger has left a card, after its tap if there was one.
struct CardReleaseSignal {};

/// Turns presses on cards into these signals. A failed gateway call disables it.
class TapHandler : public Service {
public:
    TapHandler(ISignalBusAdapter& signalBus, const CardsSettings& cardsSettings);

    void Tap(const Guid& cardId, double seconds);
    /// Fires the long tap unless a tap, another press, `CancelLongTap` or `DisableInput` comes first.
    Task<> StartLongTapAsync(Guid cardId);
    /// A tap may still follow in this frame, unless the card has slid from under the finger or was covered.
    void Release();
    void CancelLongTap() { _longTapCancellationTokenSource.Cancel(); }

    bool IsInputEnabled() const { return _isInputEnabled; }
    void EnableInput() { _isInputEnabled = true; }
    void DisableInput();

private:
    ISignalBusAdapter& _signalBus;
    const CardsSettings& _cardsSettings;
    const TemporarySignalListener<Gateway::HttpClientErrorSignal> _httpClientErrors;
    CancelSource _longTapCancellationTokenSource;
    bool _isInputEnabled = true;
};

} // namespace Korvane::Client
