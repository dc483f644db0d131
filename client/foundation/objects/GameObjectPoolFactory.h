#pragma once
#include "client/foundation/objects/GameObjectPool.h"

namespace Korvane::Client {

/// A private pool for one component type.
template <class T> class GameObjectPoolOf {
public:
    explicit GameObjectPoolOf(std::shared_ptr<GameObjectPool> pool) : _pool(std::move(pool)) {}
    T& GetItem(const Ref<SceneObject>& parent = {}) const { return *_pool->GetObject(parent).template Get<T>(); }
    void ReturnItem(const T& instance) const { _pool->ReturnObject(instance.object()); }
    /// Creates this many objects in advance.
    void Fill(int amount) const { _pool->Fill(amount); }
    /// Destroys the idle objects, which would otherwise outlive the pool.
    void Clear() const { _pool->Clear(); }

private:
    std::shared_ptr<GameObjectPool> _pool;
};

template <class T> class GameObjectPoolFactory {
public:
    GameObjectPoolFactory(PoolContainer& container, IDiContainerAdapter& services)
        : _container(container), _services(services) {}
    GameObjectPoolOf<T> Create(const T& original) const {
        return GameObjectPoolOf<T>(std::make_shared<GameObjectPool>(_container, _services, CopyFactory<T>(original)));
    }

private:
    PoolContainer& _container;
    IDiContainerAdapter& _services;
};

} // namespace Korvane::Client
