#pragma once
#include "common/errors/Errors.h"
#include "common/json/TypeName.h"
#include <any>
#include <map>
#include <string>
#include <typeindex>
#include <utility>

namespace Common {

/// Holds at most one value of each type. A value's address is stable until it is removed.
class TypeDictionary {
public:
    /// Throws an ArgumentException when there is a value of this type already.
    template <class T> T& Add(T value) {
        const auto [entry, added] = _values.try_emplace(typeid(T), std::move(value));
        if (!added) throw ArgumentException("There is a " + std::string(TypeName<T>()) + " already.");
        return *std::any_cast<T>(&entry->second);
    }

    /// Throws a KeyNotFoundException when there is none.
    template <class T> const T& Get() const {
        if (const auto* value = GetOrDefault<T>()) return *value;
        throw KeyNotFoundException("There is no " + std::string(TypeName<T>()) + ".");
    }
    template <class T> T& Get() { return const_cast<T&>(std::as_const(*this).template Get<T>()); }

    /// The value, or null.
    template <class T> const T* GetOrDefault() const {
        const auto found = _values.find(typeid(T));
        return found == _values.end() ? nullptr : std::any_cast<T>(&found->second);
    }
    template <class T> T* GetOrDefault() { return const_cast<T*>(std::as_const(*this).template GetOrDefault<T>()); }

    template <class T> void Remove() { _values.erase(typeid(T)); }

private:
    std::map<std::type_index, std::any> _values;
};

} // namespace Common
