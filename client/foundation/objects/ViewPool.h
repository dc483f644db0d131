#pragma once
#include "client/foundation/objects/GameObjectPoolService.h"
#include <cstdint>

namespace Korvane::Client {

/// A pool that belongs to one view. Reset it in that view's `Destroyed`: the idle objects are then destroyed, and
/// those that were taken go with their parent.
template <class T> class ViewPool {
public:
    ViewPool(IGameObjectPoolService& pools, const T& original, int initialAmount = 0)
        : _pools(pools), _identifier(std::to_string(reinterpret_cast<std::uintptr_t>(this))) {
        _pools.AddPool(original, _identifier, initialAmount);
    }
    ~ViewPool() { _pools.RemovePool<T>(_identifier); }
    ViewPool(const ViewPool&) = delete;

    T& Take(const Ref<SceneObject>& parent) const { return *_pools.GetObject<T>(_identifier, parent); }

private:
    IGameObjectPoolService& _pools;
    const std::string _identifier;
};

} // namespace Korvane::Client
