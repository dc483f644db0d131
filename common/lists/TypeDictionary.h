#pragma once
#include "common/errors/Errors.h"
#include "common/json/TypeName.h"
#include <any>
#include <forward_list>
#include <string>
#include <utility>

namespace Common {

/// Holds at most one value of each type. A value's address is stable until it is removed.
class TypeDictionary {
public:
    /// Throws an ArgumentException when there is a value of this type already.
    template <class T> T& Add(T value) {
        if (GetOrDefault<T>()) throw ArgumentException("There is a " + std::string(TypeName<T>()) + " already.");
        return *std::any_cast<T>(&_values.emplace_front(std::move(value)));
    }

    /// Throws a KeyNotFoundException when there is none.
    template <class T> const T& Get() const {
        if (const auto* value = GetOrDefault<T>()) return *value;
        throw KeyNotFoundException("There is no " + std::string(TypeName<T>()) + ".");
    }
    template <class T> T& Get() { return const_cast<T&>(std::as_const(*this).template Get<T>()); }

    /// The value, or null.
    template <class T> const T* GetOrDefault() const {
        for (const auto& value : _values)
            if (const auto* found = std::any_cast<T>(&value)) return found;
        return nullptr;
    }
    template <class T> T* GetOrDefault() { return const_cast<T*>(std::as_const(*this).template GetOrDefault<T>()); }

    template <class T> void Remove() {
        _values.remove_if([](const std::any& value) { return value.type() == typeid(T); });
    }

private:
    std::forward_list<std::any> _values; // most hold nothing, the others one or two
};

} // namespace Common
