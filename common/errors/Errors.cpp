#include "common/errors/Errors.h"

namespace Common {

bool IsCancelled(const std::exception_ptr& failure) {
    try {
        std::rethrow_exception(failure);
    } catch (const Cancelled&) {
        return true;
    } catch (...) {
        return false;
    }
}

void ThrowAggregate(std::vector<std::exception_ptr> failures) {
    if (failures.empty()) return;
    const auto cancelled = failures.front();
    std::erase_if(failures, IsCancelled);
    if (failures.size() > 1) throw AggregateException(std::move(failures));
    std::rethrow_exception(failures.empty() ? cancelled : failures.front());
}

} // namespace Common
