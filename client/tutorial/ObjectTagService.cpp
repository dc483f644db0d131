/*
 * Turns two optional lookups, by string tag in the world and by key in the registered map, into
 * references, so that callers needn't test for a missing object.
 */
#include "client/tutorial/ObjectTagService.h"
#include "common/container/ServiceLocator.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

Engine::SceneObject& GetObjectByTag(const std::string& tag) {
    if (const auto found = Engine::World::Get().FindByTag(tag)) return *found;
    throw ArgumentNullException(tag);
}

// The key must be registered before the call, as nothing here waits for it.
Engine::SceneObject& GetObjectByObjectTag(ObjectTag tag) {
    if (const auto found = ServiceLocator<ObjectTagService>::Service().GetObject(tag)) return *found;
    throw ArgumentNullException(std::string(NameOf(tag)));
}

} // namespace Korvane::Client
