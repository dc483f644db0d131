#pragma once
#include "common/tasks/Task.h"
#include <functional>
#include <vector>

namespace Common {

/// The main queue's waits for conditions that are checked once per frame. Unlike a loop around `NextFrame`, such a wait
/// allocates nothing while it lasts.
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
