#include "client/tutorial/ObjectTagService.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

Engine::SceneObject& GetObjectByTag(const std::string& tag) {
    if (const auto found = Engine::World::Get().FindByTag(tag)) return *found;
    throw ArgumentNullException(tag);
}

} // namespace Korvane::Client
