#pragma once
#include <algorithm>
#include <functional>

namespace Common {

/// Interleaves two kinds of items. Counting from one, `oddValue` items go to the odd positions. Each kind keeps its
/// order; the surplus of the larger one follows at the end.
template <class TItem, class TValue> class OddEvenSorter {
public:
    OddEvenSorter(std::function<TValue(const TItem&)> getValue, TValue oddValue, TValue evenValue)
        : _getValue(std::move(getValue)), _values{std::move(oddValue), std::move(evenValue)} {}

    /// Sorts a list or a subrange in place.
    template <class List> void Sort(List&& list) const {
        for (std::size_t i = 0; i < list.size(); ++i) {
            const auto position = list.begin() + i;
            if (_getValue(*position) != _values[1 - i % 2]) continue;
            const auto next = std::ranges::find(position, list.end(), _values[i % 2], _getValue);
            if (next == list.end()) return;
            std::rotate(position, next, next + 1);
        }
    }

private:
    std::function<TValue(const TItem&)> _getValue;
    TValue _values[2];
};

} // namespace Common
