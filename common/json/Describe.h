#pragma once
#include <boost/describe.hpp>
#include <boost/mp11.hpp>
#include <cstdint>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

namespace Common {

/// The fields listed by `BOOST_DESCRIBE_STRUCT(T, (Bases), (fields))` after a record, or by `BOOST_DESCRIBE_CLASS`
/// inside a class with private fields. Those of described bases come first.
template <class T>
using Members = boost::describe::describe_members<T, boost::describe::mod_any_access | boost::describe::mod_inherited>;

template <class T>
concept Record = boost::describe::has_describe_members<T>::value && !std::is_enum_v<T>;

/// The names of an enumeration in the order in which they were listed.
class EnumNames {
public:
    struct Entry {
        std::string_view name;
        std::int64_t value;
    };
    EnumNames(std::string_view list, std::initializer_list<std::int64_t> values);

    std::span<const Entry> entries() const { return _entries; }
    /// Empty when no name has the value.
    std::string_view Name(std::int64_t value) const;
    std::optional<std::int64_t> Value(std::string_view name, bool ignoreCase = false) const;

private:
    std::vector<Entry> _entries;
};

/// Declares an enumeration's member names, for JSON, content and logs. Write it after the enumeration, in the same
/// namespace; for one inside a class use DESCRIBE_NESTED_ENUM in that class.
#define DESCRIBE_ENUM(E, ...)                                                                                          \
    inline const ::Common::EnumNames& NamesOfEnum(const E*) {                                                          \
        using enum E;                                                                                                  \
        static const auto values = [](auto... member) {                                                                \
            return ::Common::EnumNames(#__VA_ARGS__, {std::int64_t(member)...});                                       \
        }(__VA_ARGS__);                                                                                                \
        return values;                                                                                                 \
    }
#define DESCRIBE_NESTED_ENUM(E, ...) friend DESCRIBE_ENUM(E, __VA_ARGS__)

template <class E> const EnumNames& NamesOf() { return NamesOfEnum(static_cast<const E*>(nullptr)); }

template <class E>
concept DescribedEnum = std::is_enum_v<E> && requires(const E* e) { NamesOfEnum(e); };

template <DescribedEnum E> std::string_view NameOf(E value) { return NamesOf<E>().Name(std::int64_t(value)); }
template <DescribedEnum E> std::optional<E> EnumFromName(std::string_view name, bool ignoreCase = false) {
    const auto value = NamesOf<E>().Value(name, ignoreCase);
    return value ? std::optional(E(*value)) : std::nullopt;
}
/// Every listed member, in order.
template <DescribedEnum E> std::vector<E> ValuesOf() {
    std::vector<E> values;
    for (const auto& entry : NamesOf<E>().entries()) values.push_back(E(entry.value));
    return values;
}

} // namespace Common
