#pragma once
#include "engine/assets/DiContainerAdapter.h"

namespace Korvane::Client {
using namespace Engine;

/// Keeps the objects that pools don't lend at the moment. It outlives the scenes.
class PoolContainer : public Component {
    BOOST_DESCRIBE_CLASS(PoolContainer, (Component), (), (), ())
};

/// Makes a new object with its services below the parent.
using PoolMaker = std::function<SceneObject&(const IDiContainerAdapter& services, SceneObject& parent)>;

/// Copies of a component's object. `prepare` gets the component of each once.
template <class T> PoolMaker CopiesOf(const T& original, std::function<void(T&)> prepare = {}) {
    return [original = Ref<const T>(original), prepare = std::move(prepare)](auto& services, auto& parent) -> auto& {
        T& made = services.template InstantiateTemplateForComponent<T>(original->object(), parent);
        if (prepare) prepare(made);
        return made.object();
    };
}

/// Lends objects that are all the same, so that each is made once and used often.
class GameObjectPool : public std::enable_shared_from_this<GameObjectPool> {
public:
    GameObjectPool(PoolContainer& container, const IDiContainerAdapter& services, PoolMaker make)
        : _container(container), _services(services), _make(std::move(make)) {}

    /// A free object, or a new one; active, and under the parent when there is one. It keeps its local placement.
    SceneObject& GetObject(const Ref<SceneObject>& parent = {});
    /// Hides it until it is lent again. Twice is harmless.
    void ReturnObject(SceneObject& instance);

    /// Makes so many in advance.
    void Fill(int amount);
    /// Destroys those that are free.
    void Clear();

private:
    SceneObject& Make();

    const Ref<PoolContainer> _container;
    const IDiContainerAdapter& _services;
    const PoolMaker _make;
    std::vector<Ref<SceneObject>> _free;
};

/// A component that wants to know when its object is lent and returned.
struct IPoolable {
    std::weak_ptr<GameObjectPool> Pool; // that made it
    virtual ~IPoolable() = default;
    virtual void OnPulledFromPool() {}
    virtual void OnReturnedToPool() {}
};

/// Back to its own pool. When that is gone, the object is destroyed.
void ReturnToPool(IPoolable& poolable);
template <class List> void ReturnAllPoolables(const List& poolables) {
    for (const auto& poolable : poolables) ReturnToPool(*poolable);
}

} // namespace Korvane::Client
