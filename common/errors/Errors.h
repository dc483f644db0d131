#pragma once
#include <exception>
#include <stdexcept>
#include <string>
#include <vector>

namespace Common {

/// Base of the exceptions that cross modules. `what()` is the message for the user or the log.
struct Exception : std::runtime_error {
    explicit Exception(const std::string& message = "") : std::runtime_error(message) {}
};

/// An argument that is empty, malformed or not allowed. Names the parameter.
struct ArgumentException : Exception {
    explicit ArgumentException(const std::string& message = "", std::string paramName = "")
        : Exception(message), ParamName(std::move(paramName)) {}
    std::string ParamName;
};
struct ArgumentNullException : ArgumentException {
    explicit ArgumentNullException(std::string paramName = "", const std::string& message = "")
        : ArgumentException(message.empty() ? paramName + " is missing." : message, paramName) {}
};
struct ArgumentOutOfRangeException : ArgumentException {
    explicit ArgumentOutOfRangeException(std::string paramName = "", const std::string& message = "")
        : ArgumentException(message.empty() ? paramName + " is out of range." : message, paramName) {}
};

struct InvalidOperationException : Exception {
    using Exception::Exception;
};
struct NotSupportedException : Exception {
    using Exception::Exception;
};
struct NotImplementedException : Exception {
    using Exception::Exception;
};
struct NullReferenceException : Exception {
    using Exception::Exception;
};
struct KeyNotFoundException : Exception {
    using Exception::Exception;
};
struct FormatException : Exception {
    using Exception::Exception;
};
struct InvalidCastException : Exception {
    using Exception::Exception;
};
struct IndexOutOfRangeException : Exception {
    using Exception::Exception;
};
struct DivideByZeroException : Exception {
    using Exception::Exception;
};
struct TimeoutException : Exception {
    using Exception::Exception;
};

/// Thrown for the gateway's HTTP error statuses.
struct UnauthorizedAccessException : Exception {
    using Exception::Exception;
};
struct ForbiddenException : Exception {
    using Exception::Exception;
};
struct ServerException : Exception {
    using Exception::Exception;
};
/// The server has no room to save the change.
struct InsufficientStorageException : ServerException {
    using ServerException::ServerException;
};

struct ItemNotFoundException : Exception {
    explicit ItemNotFoundException(const std::string& id) : Exception("Cannot find item with id '" + id + "'.") {}
};

/// Thrown by awaiting a task that can never finish because its owner or its `Completion` was destroyed. Never logged.
struct Cancelled : Exception {
    Cancelled() : Exception("cancelled") {}
};

/// Several failures of one task.
struct AggregateException : Exception {
    explicit AggregateException(std::vector<std::exception_ptr> inner)
        : Exception("One or more errors occurred."), Inner(std::move(inner)) {}
    std::vector<std::exception_ptr> Inner;
};

bool IsCancelled(const std::exception_ptr& failure);

/// Rethrows a single failure, wraps several in an AggregateException, and returns if there is none. `Cancelled` is
/// thrown only when nothing else failed.
void ThrowAggregate(std::vector<std::exception_ptr> failures);

} // namespace Common
