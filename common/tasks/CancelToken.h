#pragma once
#include "common/events/Event.h"
#include <atomic>

namespace Common {

/// Tells work that nobody wants it any more. Copies are one; a default one is never cancelled. Any thread may ask.
class CancelToken {
public:
    CancelToken() = default;
    bool cancelled() const { return _state && _state->cancelled; }
    void ThrowIfCancelled() const;
    /// Calls back on the main thread when the source cancels; at once, when it already has.
    [[nodiscard]] Subscription OnCancel(std::function<void()> callback) const;

private:
    friend class CancelSource;
    struct State {
        std::atomic<bool> cancelled = false;
        Event<> event;
    };
    std::shared_ptr<State> _state;
};

/// Who holds it may cancel the work that has its token. Cancelling twice is harmless.
class CancelSource {
public:
    CancelSource() { _token._state = std::make_shared<CancelToken::State>(); }
    const CancelToken& token() const { return _token; }
    void Cancel() const;

private:
    CancelToken _token;
};

} // namespace Common
