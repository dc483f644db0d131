#pragma once
#include "combat_engine/state/StateBase.h"
#include "common/events/LockedSubscribers.h"
#include <atomic>

namespace Korvane::Combat {

/// A thread-safe event. Once a subscription has ended, its handler is not running and will not run again, so whatever
/// the handler uses can be destroyed.
template <class Args> class CombatEvent {
public:
    [[nodiscard]] Subscription Subscribe(std::function<void(const Args&)> handler) {
        std::call_once(_firstUse, [this] {
            _handlers = std::make_shared<LockedSubscribers>();
            _isUsed = true;
        });
        const std::lock_guard lock(_handlers->mutex);
        return Subscription(_handlers, _handlers->Add(std::make_unique<Handler>(std::move(handler))));
    }

    void operator()(const Args& args) const {
        if (!_isUsed) return;
        const std::lock_guard lock(_handlers->mutex);
        _handlers->ForEach(
            [&](auto& each) { CatchAndLog("a combat event", [&] { static_cast<Handler&>(each).call(args); }); });
    }

private:
    struct Handler : Subscribers::Subscriber {
        explicit Handler(std::function<void(const Args&)> call) : call(std::move(call)) {}
        std::function<void(const Args&)> call;
    };
    std::once_flag _firstUse;
    std::shared_ptr<LockedSubscribers> _handlers;
    std::atomic<bool> _isUsed = false; // most events never are
};

} // namespace Korvane::Combat
