#pragma once
#include "common/events/Event.h"
#include <mutex>

namespace Common {

/// For an event that is called on one thread while subscriptions end on another. Who adds or calls holds the lock. Once
/// a subscription has ended, its callback is not running and will not run again: who ends it may take down what the
/// callback uses.
struct LockedSubscribers : Subscribers {
    std::recursive_mutex calling; // a callback may subscribe, end itself and call again
    void Remove(std::uint64_t number) override {
        const std::lock_guard lock(calling);
        Subscribers::Remove(number);
    }
};

} // namespace Common
