#pragma once
#include "common/errors/Log.h"
#include <algorithm>
#include <functional>
#include <memory>

namespace Common {

/// Keeps a callback subscribed for as long as it lives.
class Subscription {
public:
    Subscription() = default;
    explicit Subscription(std::shared_ptr<bool> alive) : _alive(std::move(alive)) {}
    Subscription(Subscription&&) = default;
    Subscription& operator=(Subscription&& other) noexcept {
        End();
        _alive = std::move(other._alive);
        return *this;
    }
    ~Subscription() { End(); }

    void End() {
        if (_alive) *_alive = false;
        _alive.reset();
    }

private:
    std::shared_ptr<bool> _alive;
};

/// An ordered list of callbacks. It may change while it is being called: what has ended is not called any more, what
/// is new waits for the next call. A callback that fails does not keep the others from running.
template <class... Args> class Event {
public:
    [[nodiscard]] Subscription Subscribe(std::function<void(Args...)> callback) {
        _slots.push_back(std::make_shared<Slot>(true, std::move(callback)));
        return Subscription(std::shared_ptr<bool>(_slots.back(), &_slots.back()->alive));
    }

    bool HasSubscribers() const {
        return std::ranges::any_of(_slots, [](const auto& slot) { return slot->alive; });
    }

    void operator()(Args... args) {
        ++_depth;
        for (std::size_t i = 0, count = _slots.size(); i < count; ++i)
            if (auto slot = _slots[i]; slot->alive) Guard("an event", [&] { slot->callback(args...); });
        if (--_depth == 0) std::erase_if(_slots, [](const auto& slot) { return !slot->alive; });
    }

private:
    struct Slot {
        bool alive;
        std::function<void(Args...)> callback;
    };
    std::vector<std::shared_ptr<Slot>> _slots;
    int _depth = 0;
};

} // namespace Common
