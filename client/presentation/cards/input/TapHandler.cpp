#include "client/presentation/cards/input/TapHandler.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {

TapHandler::TapHandler(ISignalBusAdapter& signalBus, const CardsSettings& cardsSettings)
    : _signalBus(signalBus), _cardsSettings(cardsSettings),
      _httpClientErrors(signalBus, [this](auto&) { MainQueue::Post([this] { DisableInput(); }); }) {}

void TapHandler::Tap(const Guid& cardId, TimeSpan pressLength) {
    CancelLongTap();
    const std::chrono::duration<float> limit(_cardsSettings.LongTapThreshold + _cardsSettings.SelectedCardTapThreshold);
    if (_isInputEnabled && pressLength < limit) _signalBus.Fire(CardTapSignal{cardId});
}

Task<> TapHandler::StartLongTapAsync(Guid cardId) {
    CancelLongTap();
    _longTapCancellationTokenSource = {};
    const std::chrono::duration<float> threshold(_cardsSettings.LongTapThreshold);
    co_await RealTimeDelay(std::chrono::round<TimeSpan>(threshold), _longTapCancellationTokenSource.token());
    if (_isInputEnabled) _signalBus.Fire(CardLongTapSignal{cardId});
}

void TapHandler::Release() {
    CancelLongTap();
    MainQueue::Post([this] { _signalBus.Fire(CardReleaseSignal()); });
}

void TapHandler::DisableInput() {
    _isInputEnabled = false;
    CancelLongTap();
}

} // namespace Korvane::Client
