/*
 * Maps each key to one shared pool, which is created and filled on the first Add and emptied when
 * it is removed.
 */
#include "client/foundation/objects/GameObjectPoolService.h"

namespace Korvane::Client {

void GameObjectPoolService::Add(const Key& key, PoolObjectFactory factory, int initialAmount) {
    const auto [place, isNew] = _pools.try_emplace(key);
    // A known key keeps its pool, and the new factory and amount are ignored.
    if (!isNew) return;
    place->second = std::make_shared<GameObjectPool>(_container, _services, std::move(factory));
    place->second->Fill(initialAmount);
}

std::shared_ptr<GameObjectPool> GameObjectPoolService::Find(const Key& key) const {
    const auto found = _pools.find(key);
    return found == _pools.end() ? nullptr : found->second;
}

void GameObjectPoolService::Remove(const Key& key) {
    // Only idle objects are destroyed here; those still lent out stay in use.
    if (const auto pool = _pools.extract(key)) pool.mapped()->Clear();
}

} // namespace Korvane::Client
