#pragma once
#include "combat_engine/state/StateBase.h"
#include "common/events/Event.h"
#include <atomic>
#include <mutex>
#include <vector>

namespace Korvane::Combat {

/// A list of handlers that may come and go on one thread while the battle calls them on another. Once a subscription
/// has ended, its handler is not running and will not run again: who ends it may take down what the handler uses.
template <class Args> class CombatEvent {
public:
    using Handler = std::function<void(const Args&)>;

    [[nodiscard]] Subscription Subscribe(Handler handler) {
        const auto slot = std::make_shared<Slot>(std::move(handler));
        const std::lock_guard lock(_changing);
        std::erase_if(_slots, [](const auto& old) { return !old->alive; });
        _slots.push_back(slot);
        _hasHandlers = true;
        return Subscription({&slot->subscribed, [slot](bool*) {
                                 const std::lock_guard running(slot->running);
                                 slot->alive = false;
                             }});
    }

    void operator()(const Args& args) const {
        if (!_hasHandlers) return;
        for (const auto& slot : Slots()) {
            const std::lock_guard running(slot->running);
            if (slot->alive) Guard("a combat event", [&] { slot->handler(args); });
        }
    }

private:
    struct Slot {
        explicit Slot(Handler handler) : handler(std::move(handler)) {}
        std::recursive_mutex running; // a handler may end itself
        std::atomic<bool> alive = true;
        bool subscribed = true;
        const Handler handler;
    };
    std::vector<std::shared_ptr<Slot>> Slots() const {
        const std::lock_guard lock(_changing);
        return _slots;
    }

    mutable std::mutex _changing;
    std::vector<std::shared_ptr<Slot>> _slots;
    std::atomic<bool> _hasHandlers = false;
};

} // namespace Korvane::Combat
