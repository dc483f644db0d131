#pragma once
#include "common/events/Event.h"
#include <atomic>

namespace Common {

/// Signals cancellation. Copies share their state; a default token is never cancelled. Any thread may query it.
class CancelToken {
public:
    CancelToken() = default;
    bool cancelled() const { return _state && _state->cancelled; }
    void ThrowIfCancelled() const;
    /// Calls back on the main thread on cancellation, or immediately if already cancelled.
    [[nodiscard]] Subscription OnCancel(std::function<void()> callback) const;

private:
    friend class CancelSource;
    struct State {
        std::atomic<bool> cancelled = false;
        Event<> event;
    };
    std::shared_ptr<State> _state;
};

/// Cancels the work that holds its token. Cancelling twice is harmless.
class CancelSource {
public:
    CancelSource() { _token._state = std::make_shared<CancelToken::State>(); }
    const CancelToken& token() const { return _token; }
    void Cancel() const;

private:
    CancelToken _token;
};

} // namespace Common
