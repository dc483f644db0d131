#pragma once
#include "common/tasks/Task.h"
#include <functional>
#include <vector>

namespace Common {

/// Lets coroutines wait for a condition that is checked once per frame, which costs less than a loop around
/// `NextFrame`. The `MainQueue` owns the only instance and polls it.
class PolledWaits {
public:
    PolledWaits();
    ~PolledWaits();
    PolledWaits(const PolledWaits&) = delete;

    /// Completes in the first later frame in which `isDue` holds. Main thread only.
    static Task<> Until(std::function<bool()> isDue);
    /// Completes those that are due, oldest first.
    void Poll();

private:
    struct Wait {
        std::function<bool()> isDue;
        Completion<> done;
    };
    std::vector<Wait> _waits;
};

} // namespace Common
