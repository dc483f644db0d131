/*
 * Fires the tap, long-tap and release signals for cards. A press starts a timed wait in
 * `StartLongTapAsync`, and whatever ends the press cancels that wait through the shared
 * cancellation source. Disabled input holds back both kinds of tap but not the release.
 */
#include "client/presentation/cards/input/TapHandler.h"
#include "client/foundation/tasks/TaskHelper.h"
#include "engine/input/Input.h"

namespace Korvane::Client {

TapHandler::TapHandler(ISignalBusAdapter& signalBus, const CardsSettings& cardsSettings)
    : _signalBus(signalBus), _cardsSettings(cardsSettings),
      _httpClientErrors(signalBus, [this](auto&) { MainQueue::Post([this] { DisableInput(); }); }) {}

void TapHandler::Tap(const Guid& cardId, double seconds) {
    CancelLongTap();
    if (_isInputEnabled) _signalBus.Fire(CardTapSignal{cardId, seconds});
}

Task<> TapHandler::StartLongTapAsync(Guid cardId) {
    CancelLongTap();
    // Each press gets a new source, so the cancellation just above can't end its own wait.
    _longTapCancellationTokenSource = {};
    // The due time is fixed at the press: with a threshold of 0.1, a press at 5.0 is due at 5.1.
    co_await TaskHelper::WaitUntil(
        [due = Input::Get().time + _cardsSettings.LongTapThreshold] { return Input::Get().time >= due; },
        _longTapCancellationTokenSource.token());
    if (_isInputEnabled) _signalBus.Fire(CardLongTapSignal{cardId});
}

void TapHandler::Release() {
    CancelLongTap();
    // Posted instead of fired at once, so that a tap later in this frame comes before the release.
    MainQueue::Post([this] { _signalBus.Fire(CardReleaseSignal()); });
}

void TapHandler::DisableInput() {
    _isInputEnabled = false;
    CancelLongTap();
}

} // namespace Korvane::Client
