#include "client/foundation/objects/GameObjectPool.h"
#include <algorithm>

namespace Korvane::Client {

SceneObject& GameObjectPool::Make() {
    auto& made = _make(_services, _container->object());
    for (const auto& poolable : made.GetAll<IPoolable>()) poolable->Pool = weak_from_this();
    return made;
}

SceneObject& GameObjectPool::GetObject(const Ref<SceneObject>& parent) {
    if (_free.empty()) _free.emplace_back(Make());
    auto& instance = *_free.back();
    _free.pop_back();
    for (const auto& poolable : instance.GetAll<IPoolable>()) poolable->OnPulledFromPool();
    if (parent) instance.SetParent(parent);
    instance.SetActive(true);
    return instance;
}

void GameObjectPool::ReturnObject(SceneObject& instance) {
    if (instance.destroyed() || std::ranges::find(_free, Ref<SceneObject>(instance)) != _free.end()) return;
    instance.SetParent(_container->object());
    instance.SetActive(false);
    _free.emplace_back(instance);
    for (const auto& poolable : instance.GetAll<IPoolable>()) poolable->OnReturnedToPool();
}

void GameObjectPool::Fill(int amount) {
    for (int i = 0; i < amount; ++i) {
        auto& made = Make();
        made.SetActive(false);
        _free.emplace_back(made);
    }
}

void GameObjectPool::Clear() {
    for (const auto& instance : std::exchange(_free, {})) instance->Destroy();
}

void ReturnToPool(IPoolable& poolable) {
    auto& instance = dynamic_cast<Component&>(poolable).object();
    if (const auto pool = poolable.Pool.lock())
        pool->ReturnObject(instance);
    else
        instance.Destroy();
}

} // namespace Korvane::Client
