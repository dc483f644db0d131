/*
 * Lends out scene objects and takes them back, building a new one only when no idle one is left.
 * The pool keeps references to idle objects only; a lent object finds its way back through the
 * weak Pool pointer that its poolable components received when it was made.
 */
#include "client/foundation/objects/GameObjectPool.h"
#include <algorithm>

namespace Korvane::Client {

SceneObject& GameObjectPool::Make() {
    auto& instance = _factory(_services, _container->object());
    // weak_from_this needs a pool owned by a shared_ptr; otherwise Pool stays expired and
    // ReturnToPool destroys the object.
    for (const auto& poolable : instance.GetAll<IPoolable>()) poolable->Pool = weak_from_this();
    return instance;
}

SceneObject& GameObjectPool::GetObject(const Ref<SceneObject>& parent) {
    if (_idle.empty()) _idle.emplace_back(Make());
    auto& instance = *_idle.back();
    _idle.pop_back();
    // The hooks run before the object is moved to its new parent and activated.
    for (const auto& poolable : instance.GetAll<IPoolable>()) poolable->OnPulledFromPool();
    if (parent) instance.SetParent(parent);
    instance.SetActive(true);
    return instance;
}

void GameObjectPool::ReturnObject(SceneObject& instance) {
    if (instance.destroyed() || std::ranges::find(_idle, Ref<SceneObject>(instance)) != _idle.end()) return;
    instance.SetParent(_container->object());
    instance.SetActive(false);
    _idle.emplace_back(instance);
    for (const auto& poolable : instance.GetAll<IPoolable>()) poolable->OnReturnedToPool();
}

void GameObjectPool::Fill(int amount) {
    for (int i = 0; i < amount; ++i) {
        auto& instance = Make();
        instance.SetActive(false);
        _idle.emplace_back(instance);
    }
}

void GameObjectPool::Clear() {
    for (const auto& instance : std::exchange(_idle, {})) instance->Destroy();
}

void ReturnToPool(IPoolable& poolable) {
    auto& instance = dynamic_cast<Component&>(poolable).object();
    if (const auto pool = poolable.Pool.lock())
        pool->ReturnObject(instance);
    else
        instance.Destroy();
}

} // namespace Korvane::Client
