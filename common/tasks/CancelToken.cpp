#include "common/tasks/CancelToken.h"
#include "common/errors/Errors.h"

namespace Common {

void CancelToken::ThrowIfCancelled() const {
    if (cancelled()) throw Cancelled();
}

Subscription CancelToken::OnCancel(std::function<void()> callback) const {
    if (_state && !_state->cancelled) return _state->event.Subscribe(std::move(callback));
    if (_state) callback();
    return {};
}

void CancelSource::Cancel() const {
    if (!_token._state->cancelled.exchange(true)) _token._state->event();
}

} // namespace Common
