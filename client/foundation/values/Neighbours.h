#pragma once
#include "client/foundation/log/ILog.h"
#include "common/lists/Lists.h"

namespace Korvane::Client {

/// Logs an error if the item is missing.
template <class T> void ContainsCheck(const std::vector<T>& items, const T& current) {
    if (Common::IndexOf(items, current) < 0)
        Log::Instance().Error(fmt::format("{} do NOT contains {}.", Common::JoinToString(items, ", "), current));
}

/// The item at an offset from the current one, clamped to the list. If the current item is missing, logs an error and
/// returns the first item.
template <class T> const T& ItemAtOffset(const std::vector<T>& items, const T& current, int offset) {
    ContainsCheck(items, current);
    const int index = Common::IndexOf(items, current);
    return items.at(index < 0 ? 0 : std::clamp(index + offset, 0, int(items.size()) - 1));
}
template <class T> const T& Next(const std::vector<T>& items, const T& current) {
    return ItemAtOffset(items, current, 1);
}
template <class T> const T& Previous(const std::vector<T>& items, const T& current) {
    return ItemAtOffset(items, current, -1);
}

} // namespace Korvane::Client
