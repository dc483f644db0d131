#include "client/presentation/cards/input/TapHandler.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {

TapHandler::TapHandler(ISignalBusAdapter& signalBus, const CardsSettings& cardsSettings)
    : _signalBus(signalBus), _cardsSettings(cardsSettings),
      _httpClientErrors(signalBus, [this](auto&) { MainQueue::Post([this] { DisableInput(); }); }) {}

void TapHandler::Tap(const Guid& cardId) {
    CancelLongTap();
    if (_isInputEnabled) _signalBus.Fire(CardTapSignal{cardId});
}

Task<> TapHandler::StartLongTapAsync(Guid cardId) {
    CancelLongTap();
    _longTapCancellationTokenSource = {};
    const std::chrono::duration<float> threshold(_cardsSettings.LongTapThreshold);
    co_await Delay(std::chrono::round<TimeSpan>(threshold), _longTapCancellationTokenSource.token());
    if (_isInputEnabled) _signalBus.Fire(CardLongTapSignal{cardId});
}

void TapHandler::DisableInput() {
    _isInputEnabled = false;
    CancelLongTap();
}

} // namespace Korvane::Client
