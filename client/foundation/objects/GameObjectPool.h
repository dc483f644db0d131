#pragma once
#include "engine/assets/DiContainerAdapter.h"

namespace Korvane::Client {
using namespace Engine;

/// The parent of all idle pooled objects. It persists across scenes.
class PoolContainer : public Component {
    BOOST_DESCRIBE_CLASS(PoolContainer, (Component), (), (), ())
};

/// Creates a pool's object below the parent, with its services injected.
using PoolObjectFactory = std::function<SceneObject&(const IDiContainerAdapter& services, SceneObject& parent)>;

/// A factory that copies a component's object. `prepare` is called once for each copy.
template <class T> PoolObjectFactory CopyFactory(const T& original, std::function<void(T&)> prepare = {}) {
    return [original = Ref<const T>(original), prepare = std::move(prepare)](auto& services, auto& parent) -> auto& {
        T& made = services.template InstantiateTemplateForComponent<T>(original->object(), parent);
        if (prepare) prepare(made);
        return made.object();
    };
}

/// Reuses identical objects instead of creating and destroying them.
class GameObjectPool : public std::enable_shared_from_this<GameObjectPool> {
public:
    GameObjectPool(PoolContainer& container, const IDiContainerAdapter& services, PoolObjectFactory factory)
        : _container(container), _services(services), _factory(std::move(factory)) {}

    /// Returns an idle or new object, active and below the parent if one is given. It keeps its local transform.
    SceneObject& GetObject(const Ref<SceneObject>& parent = {});
    /// Deactivates the object until it is reused. Returning it twice is harmless.
    void ReturnObject(SceneObject& instance);

    /// Creates this many objects in advance.
    void Fill(int amount);
    /// Destroys the idle objects.
    void Clear();

private:
    SceneObject& Make();

    const Ref<PoolContainer> _container;
    const IDiContainerAdapter& _services;
    const PoolObjectFactory _factory;
    std::vector<Ref<SceneObject>> _idle;
};

/// A component that is notified when its object leaves and returns to its pool.
struct IPoolable {
    std::weak_ptr<GameObjectPool> Pool; // the owning pool
    virtual ~IPoolable() = default;
    virtual void OnPulledFromPool() {}
    virtual void OnReturnedToPool() {}
};

/// Returns the object to its pool, or destroys it if the pool no longer exists.
void ReturnToPool(IPoolable& poolable);
template <class List> void ReturnAllPoolables(const List& poolables) {
    for (const auto& poolable : poolables) ReturnToPool(*poolable);
}

} // namespace Korvane::Client
