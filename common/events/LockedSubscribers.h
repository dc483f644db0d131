#pragma once
#include "common/events/Event.h"
#include <mutex>

namespace Common {

/// For an event that is raised on one thread while subscriptions end on another. Hold `mutex` to add or call
/// subscribers. Once a subscription has ended, its callback is not running and will not run again, so what it uses can
/// be destroyed.
struct LockedSubscribers : Subscribers {
    std::recursive_mutex mutex; // a callback may subscribe, unsubscribe and raise the event again
    void Remove(std::uint64_t number) override {
        const std::lock_guard lock(mutex);
        Subscribers::Remove(number);
    }
};

} // namespace Common
