#pragma once
#include <algorithm>
#include <functional>

namespace Common {

/// Lets two kinds of items take turns, as far as both last. Counted from one, `oddValue` items come to the odd places.
/// Each kind keeps its order; the rest of the larger one follows at the end.
template <class TItem, class TValue> class OddEvenSorter {
public:
    OddEvenSorter(std::function<TValue(const TItem&)> getValue, TValue oddValue, TValue evenValue)
        : _getValue(std::move(getValue)), _values{std::move(oddValue), std::move(evenValue)} {}

    /// Takes any list, or a part of one.
    template <class List> void Sort(List&& list) const {
        for (std::size_t i = 0; i < list.size(); ++i) {
            const auto place = list.begin() + i;
            if (_getValue(*place) != _values[1 - i % 2]) continue;
            const auto next = std::ranges::find(place, list.end(), _values[i % 2], _getValue);
            if (next == list.end()) return;
            std::rotate(place, next, next + 1);
        }
    }

private:
    std::function<TValue(const TItem&)> _getValue;
    TValue _values[2];
};

} // namespace Common
