#pragma once
#include <algorithm>
#include <deque>
#include <mutex>
#include <vector>

namespace Korvane::Sandbox {

/// Keeps the last `Capacity` items. Thread-safe.
template <class T, std::size_t Capacity> class BoundedHistory {
public:
    void Add(T item) {
        const std::lock_guard lock(_mutex);
        _items.push_back(std::move(item));
        if (_items.size() > Capacity) _items.pop_front();
    }
    /// The newest ones, oldest first.
    std::vector<T> Get(std::size_t count = Capacity) const {
        const std::lock_guard lock(_mutex);
        return {_items.end() - std::ptrdiff_t(std::min(count, _items.size())), _items.end()};
    }

private:
    mutable std::mutex _mutex;
    std::deque<T> _items;
};

} // namespace Korvane::Sandbox
