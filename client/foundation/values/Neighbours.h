#pragma once
#include "client/foundation/log/ILog.h"
#include "common/lists/Lists.h"

namespace Korvane::Client {

/// The item so many places from the current one, or the one at the end of the list. When the current item isn't there,
/// that is logged, and the first one comes.
template <class T> const T& ItemBeside(const std::vector<T>& items, const T& current, int places) {
    const int place = Common::IndexOf(items, current);
    if (place < 0)
        Log::Instance().Error(fmt::format("{} do NOT contains {}.", Common::JoinToString(items, ", "), current));
    return items.at(place < 0 ? 0 : std::clamp(place + places, 0, int(items.size()) - 1));
}
template <class T> const T& Next(const std::vector<T>& items, const T& current) {
    return ItemBeside(items, current, 1);
}
template <class T> const T& Previous(const std::vector<T>& items, const T& current) {
    return ItemBeside(items, current, -1);
}

} // namespace Korvane::Client
