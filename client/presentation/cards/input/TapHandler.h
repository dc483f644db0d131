#pragma once
#include "client/foundation/messages/TemporaryListeners.h"
#include "client/presentation/cards/input/CardsSettings.h"
#include "common/numbers/Guid.h"
#include "gateway/ErrorHandlingHttpClient.h"

namespace Korvane::Client {

struct CardTapSignal {
    Guid CardId;
};
/// The card is still held. Its release is a tap.
struct CardLongTapSignal {
    Guid CardId;
};

/// Turns presses on cards into the two tap signals. A failed gateway call disables it.
class TapHandler : public Service {
public:
    TapHandler(ISignalBusAdapter& signalBus, const CardsSettings& cardsSettings);

    void Tap(const Guid& cardId);
    /// Fires the long tap unless a tap, another press, `CancelLongTap` or `DisableInput` comes first.
    Task<> StartLongTapAsync(Guid cardId);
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
