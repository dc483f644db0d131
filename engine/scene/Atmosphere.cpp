#include "engine/scene/Atmosphere.h"
#include "engine/frame/World.h"

namespace Engine {

Atmosphere& Atmosphere::Get() {
    auto& scene = World::Get().ActiveScene();
    const auto own = scene.Get<Atmosphere>();
    return own ? *own : scene.Add<Atmosphere>();
}

} // namespace Engine
