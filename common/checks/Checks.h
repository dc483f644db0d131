#pragma once
#include "common/errors/Errors.h"
#include "common/numbers/Guid.h"
#include <optional>
#include <ranges>
#include <string>

namespace Common {

/// Returns the argument, or throws an ArgumentNullException with the parameter's name.
template <class Pointer>
const Pointer& VerifyNotNull(const Pointer& value [[clang::lifetimebound]], const char* paramName) {
    if (!value) throw ArgumentNullException(paramName);
    return value;
}
template <class T>
const T& VerifyNotNull(const std::optional<T>& value [[clang::lifetimebound]], const char* paramName) {
    if (!value) throw ArgumentNullException(paramName);
    return *value;
}

/// Returns the argument, or throws an ArgumentException with the parameter's name.
const std::string& VerifyNotEmpty(const std::string& value [[clang::lifetimebound]], const char* paramName);
const Guid& VerifyNotEmpty(const Guid& value [[clang::lifetimebound]], const char* paramName);

/// The same for a list.
template <std::ranges::range List>
const List& VerifyNotEmpty(const List& list [[clang::lifetimebound]], const char* paramName) {
    if (std::ranges::empty(list)) throw ArgumentException(paramName, paramName);
    return list;
}

/// For nullable values, such as an optional string or a shared list.
template <class Optional> bool IsNullOrEmpty(const Optional& value) { return !value || value->empty(); }

} // namespace Common
