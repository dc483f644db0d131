/*
 * Holds one effect instance for a playback. The constructor takes it from the pool or copies the
 * template and leaves it hidden, Started and Exited switch it on and off, and Ended returns it,
 * destroys it or leaves it.
 */
#include "client/presentation/effects/PoolableTemplateControlPlayable.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "common/container/ServiceLocator.h"

namespace Korvane::Client {

PoolableTemplateControlPlayable::PoolableTemplateControlPlayable(const SceneObject& effectTemplate,
                                                                 const Ref<SceneObject>& parent,
                                                                 bool returnObjectToPool)
    : _poolName(effectTemplate.name), _returnObjectToPool(returnObjectToPool) {
    // Without the service, _poolObject stays empty and the template is copied below.
    if (const auto* pools = ServiceLocator<IGameObjectPoolService>::Find())
        _poolObject = pools->GetObject<Component>(_poolName, parent);
    Log::Instance().Info(_poolObject ? "Found an effect in the pool!" : "Not found an effect in the pool!");
    _instance = _poolObject ? _poolObject->object() : Copy(effectTemplate, parent);
    _instance->SetActive(false);
}

void PoolableTemplateControlPlayable::Started() {
    if (_instance) _instance->SetActive(true);
}

void PoolableTemplateControlPlayable::Exited() {
    if (_instance) _instance->SetActive(false);
}

void PoolableTemplateControlPlayable::Ended() {
    // The instance may have gone with its parent, and then nothing is left to hand back.
    if (!_instance || _instance->destroyed()) return;
    // An empty _poolObject marks a copy, which is destroyed whatever _returnObjectToPool says.
    if (!_poolObject) return _instance->Destroy();
    if (_returnObjectToPool) ServiceLocator<IGameObjectPoolService>::Service().ReturnObject(*_poolObject, _poolName);
}

} // namespace Korvane::Client
