#pragma once
#include "combat_engine/state/StateBase.h"
#include "common/events/Event.h"
#include <atomic>
#include <mutex>

namespace Korvane::Combat {

/// An event whose handlers may come and go on one thread while the battle calls them on another. Once a subscription
/// has ended, its handler is not running and will not run again: who ends it may take down what the handler uses.
template <class Args> class CombatEvent {
public:
    [[nodiscard]] Subscription Subscribe(std::function<void(const Args&)> handler) {
        auto added = std::make_unique<Handler>(std::move(handler));
        auto& subscriber = *added;
        const std::lock_guard lock(_handlers->calling);
        _handlers->Add(std::move(added));
        _isUsed = true;
        return Subscription(_handlers, subscriber);
    }

    void operator()(const Args& args) const {
        if (!_isUsed) return;
        const std::lock_guard lock(_handlers->calling);
        _handlers->ForEach(
            [&](auto& each) { Guard("a combat event", [&] { static_cast<Handler&>(each).call(args); }); });
    }

private:
    struct Handler : Subscribers::Subscriber {
        explicit Handler(std::function<void(const Args&)> call) : call(std::move(call)) {}
        std::function<void(const Args&)> call;
    };
    struct Handlers : Subscribers {
        std::recursive_mutex calling; // a handler may end itself
        void Remove(Subscriber& subscriber) override {
            const std::lock_guard lock(calling);
            Subscribers::Remove(subscriber);
        }
    };
    const std::shared_ptr<Handlers> _handlers = std::make_shared<Handlers>();
    std::atomic<bool> _isUsed = false;
};

} // namespace Korvane::Combat
