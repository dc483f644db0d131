#pragma once
#include "common/errors/Errors.h"
#include <algorithm>
#include <utility>
#include <vector>

namespace Common {

/// A small map in insertion order. Lookup is linear.
template <class K, class V> class OrderedMap {
public:
    using value_type = std::pair<K, V>;
    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> entries) {
        for (const auto& [key, value] : entries) (*this)[key] = value;
    }

    auto begin() { return _entries.begin(); }
    auto end() { return _entries.end(); }
    auto begin() const { return _entries.begin(); }
    auto end() const { return _entries.end(); }
    std::size_t size() const { return _entries.size(); }
    bool empty() const { return _entries.empty(); }
    void clear() { _entries.clear(); }

    auto find(const K& key) { return std::ranges::find(_entries, key, &value_type::first); }
    auto find(const K& key) const { return std::ranges::find(_entries, key, &value_type::first); }
    bool contains(const K& key) const { return find(key) != end(); }
    /// The value, or null.
    const V* Get(const K& key) const {
        const auto found = find(key);
        return found == end() ? nullptr : &found->second;
    }
    V* Get(const K& key) {
        const auto found = find(key);
        return found == end() ? nullptr : &found->second;
    }
    V& operator[](const K& key) {
        const auto found = find(key);
        return found != end() ? found->second : _entries.emplace_back(key, V{}).second;
    }
    const V& at(const K& key) const {
        if (const auto* value = Get(key)) return *value;
        throw KeyNotFoundException("The given key was not present in the map.");
    }
    std::size_t erase(const K& key) {
        return std::erase_if(_entries, [&](const auto& entry) { return entry.first == key; });
    }
    bool operator==(const OrderedMap&) const = default;

private:
    std::vector<value_type> _entries;
};

} // namespace Common
