#pragma once
#include "common/errors/Errors.h"
#include <algorithm>
#include <fmt/ranges.h>
#include <string>

namespace Common {

/// The element at the index, clamped to the last one. Throws an IndexOutOfRangeException for an empty list.
template <class List> typename List::const_reference ElementAtOrLast(const List& list, std::size_t index) {
    if (list.empty()) throw IndexOutOfRangeException("An empty list has no last element.");
    return list[std::min(index, list.size() - 1)];
}

/// Combines two lists element by element. The shorter one repeats its last element.
template <class Results, class A, class B, class F> Results ZipTail(const A& first, const B& second, F combine) {
    Results results;
    const auto count = std::max(first.size(), second.size());
    results.reserve(count);
    for (std::size_t i = 0; i < count; ++i)
        results.push_back(combine(ElementAtOrLast(first, i), ElementAtOrLast(second, i)));
    return results;
}

template <class List> std::string JoinToString(const List& items, std::string_view separator) {
    return fmt::format("{}", fmt::join(items, separator));
}

/// The index of the first element that equals the value, or satisfies it if it is a predicate; -1 when there is none.
template <class List, class T> int IndexOf(const List& list, const T& value) {
    const auto found = [&] {
        if constexpr (std::predicate<const T&, std::ranges::range_reference_t<const List&>>)
            return std::ranges::find_if(list, value);
        else
            return std::ranges::find(list, value);
    }();
    return found == std::ranges::end(list) ? -1 : int(std::ranges::distance(std::ranges::begin(list), found));
}

/// The first pointer whose projection `member` equals the value; null when there is none.
template <class List, class T, class Member> auto FindOrNull(const List& pointers, const T& value, Member member) {
    const auto found = std::ranges::find(pointers, value, member);
    return found == std::ranges::end(pointers) ? nullptr : *found;
}
/// The first pointer that satisfies the predicate; null when there is none.
template <class List, class Condition> auto FindOrNull(const List& pointers, Condition condition) {
    const auto found = std::ranges::find_if(pointers, condition);
    return found == std::ranges::end(pointers) ? nullptr : *found;
}

} // namespace Common
