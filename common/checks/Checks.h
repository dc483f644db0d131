#pragma once
#include "common/errors/Errors.h"
#include "common/numbers/Guid.h"
#include <optional>
#include <ranges>
#include <string>

namespace Common {

/// Hands the argument on, or throws an ArgumentNullException that names it.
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

/// Hands the argument on, or throws an ArgumentException that names it.
const std::string& VerifyNotEmpty(const std::string& value [[clang::lifetimebound]], const char* paramName);
const Guid& VerifyNotEmpty(const Guid& value [[clang::lifetimebound]], const char* paramName);

/// The same for a list.
template <std::ranges::range List>
const List& VerifyNotEmpty(const List& list [[clang::lifetimebound]], const char* paramName) {
    if (std::ranges::empty(list)) throw ArgumentException(paramName, paramName);
    return list;
}

/// For what may be absent: an optional text, a shared list.
template <class Optional> bool IsNullOrEmpty(const Optional& value) { return !value || value->empty(); }

} // namespace Common
