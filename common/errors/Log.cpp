#include "common/errors/Log.h"
#include "common/errors/Errors.h"
#include <cstdio>
#include <mutex>
#include <utility>

namespace Common {

static std::mutex mutex;
static ErrorLogCapture* current = nullptr;

ErrorLogCapture::ErrorLogCapture() {
    const std::lock_guard lock(mutex);
    _previous = std::exchange(current, this);
}

ErrorLogCapture::~ErrorLogCapture() {
    const std::lock_guard lock(mutex);
    current = _previous;
}

std::vector<std::string> ErrorLogCapture::Take() {
    const std::lock_guard lock(mutex);
    return std::exchange(_failures, {});
}

std::string ExceptionMessage(const std::exception_ptr& failure) {
    try {
        std::rethrow_exception(failure);
    } catch (const AggregateException& error) {
        std::string text = error.what();
        for (const auto& inner : error.Inner) text += "\n    " + ExceptionMessage(inner);
        return text;
    } catch (const std::exception& error) {
        const auto* outer = dynamic_cast<const std::nested_exception*>(&error);
        return error.what() + (outer ? "\n    " + ExceptionMessage(outer->nested_ptr()) : "");
    } catch (...) {
        return "an unknown failure";
    }
}

void LogError(std::string_view text) {
    std::fprintf(stderr, "[error] %.*s\n", int(text.size()), text.data());
    const std::lock_guard lock(mutex);
    if (current) current->_failures.emplace_back(text);
}

void LogFailure(std::string_view where, std::exception_ptr failure) {
    if (!IsCancelled(failure)) LogError(std::string(where) + ": " + ExceptionMessage(failure));
}

} // namespace Common
