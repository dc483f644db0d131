#include "common/tasks/PolledWaits.h"
#include "common/tasks/MainQueue.h"

namespace Common {

static PolledWaits* currentWaits = nullptr; // the instance of the current main queue

PolledWaits::PolledWaits() {
    if (!currentWaits) currentWaits = this;
}

PolledWaits::~PolledWaits() {
    if (currentWaits == this) currentWaits = nullptr;
}

Task<> PolledWaits::Until(std::function<bool()> isDue) {
    MainQueue::Current(); // throws without a queue, and on other threads
    return currentWaits->_waits.emplace_back(std::move(isDue)).done.task();
}

void PolledWaits::Poll() {
    std::erase_if(_waits, [](const Wait& wait) {
        const bool due = wait.isDue();
        if (due) wait.done.Set();
        return due;
    });
}

} // namespace Common
