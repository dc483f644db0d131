#pragma once
#include "client/foundation/objects/GameObjectPool.h"
#include <map>

namespace Korvane::Client {

/// The shared pools, keyed by component type and identifier:
///
///     _pools->AddPool(*_combatText, "CombatText");
///     _pools->GetObject<CombatText>("CombatText", _anchor)->Show(damage);
class IGameObjectPoolService {
public:
    virtual ~IGameObjectPoolService() = default;

    /// Adds a pool of copies of the original's object; `prepare` is called once for each. Does nothing if the pool
    /// exists.
    template <class T>
    void AddPool(const T& original, const std::string& identifier = "", int initialAmount = 0,
                 std::function<void(std::type_identity_t<T>&)> prepare = {}) {
        Add({&typeId<T>, identifier}, CopyFactory<T>(original, std::move(prepare)), initialAmount);
    }
    /// Absent when there is no such pool.
    template <class T> Ref<T> GetObject(const std::string& identifier = "", const Ref<SceneObject>& parent = {}) const {
        const auto pool = Find({&typeId<T>, identifier});
        return pool ? pool->GetObject(parent).template Get<T>() : Ref<T>();
    }
    /// Nothing happens when there is no such pool.
    template <class T> void ReturnObject(const T& instance, const std::string& identifier = "") const {
        if (const auto pool = Find({&typeId<T>, identifier})) pool->ReturnObject(instance.object());
    }
    /// Removes the pool and destroys its idle objects.
    template <class T> void RemovePool(const std::string& identifier = "") { Remove({&typeId<T>, identifier}); }

protected:
    using Key = std::pair<const TypeId*, std::string>;
    virtual void Add(const Key& key, PoolObjectFactory factory, int initialAmount) = 0;
    virtual std::shared_ptr<GameObjectPool> Find(const Key& key) const = 0;
    virtual void Remove(const Key& key) = 0;
};

class GameObjectPoolService : public IGameObjectPoolService {
public:
    GameObjectPoolService(PoolContainer& container, IDiContainerAdapter& services)
        : _container(container), _services(services) {}

protected:
    void Add(const Key& key, PoolObjectFactory factory, int initialAmount) override;
    std::shared_ptr<GameObjectPool> Find(const Key& key) const override;
    void Remove(const Key& key) override;

private:
    PoolContainer& _container;
    IDiContainerAdapter& _services;
    std::map<Key, std::shared_ptr<GameObjectPool>> _pools;
};

} // namespace Korvane::Client
