#include "common/errors/Log.h"
#include "common/errors/Errors.h"
#include <cstdio>
#include <mutex>
#include <utility>

namespace Common {

static std::mutex mutex;
static FailureLog* current = nullptr;

FailureLog::FailureLog() {
    const std::lock_guard lock(mutex);
    _before = std::exchange(current, this);
}

FailureLog::~FailureLog() {
    const std::lock_guard lock(mutex);
    current = _before;
}

std::vector<std::string> FailureLog::Take() {
    const std::lock_guard lock(mutex);
    return std::exchange(_failures, {});
}

static std::string TextOf(const std::exception_ptr& failure) {
    try {
        std::rethrow_exception(failure);
    } catch (const AggregateException& error) {
        std::string text = error.what();
        for (const auto& inner : error.Inner) text += "\n    " + TextOf(inner);
        return text;
    } catch (const std::exception& error) {
        return error.what();
    } catch (...) {
        return "an unknown failure";
    }
}

void LogFailure(std::string_view where, std::exception_ptr failure) {
    if (IsCancelled(failure)) return;
    const auto text = std::string(where) + ": " + TextOf(failure);
    std::fprintf(stderr, "[error] %s\n", text.c_str());
    const std::lock_guard lock(mutex);
    if (current) current->_failures.push_back(text);
}

} // namespace Common
