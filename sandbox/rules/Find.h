#pragma once
#include "sandbox/GameData.h"
#include "sandbox/rules/RequestError.h"

// Look up an item by id, or throw a 404 RequestError.

namespace Korvane::Sandbox {

template <std::ranges::range Items> auto& Find(Items& items, const Guid& id, const char* kind) {
    for (auto& item : items)
        if (item.Id == id) return item;
    throw NotFound(kind, id.ToString());
}
template <class T, class TId>
std::shared_ptr<const T> Find(const Blueprints<T, TId>& items, const std::type_identity_t<TId>& id, const char* kind) {
    if (auto item = items.Get(id)) return item;
    throw NotFound(kind, ToText(id));
}

} // namespace Korvane::Sandbox
