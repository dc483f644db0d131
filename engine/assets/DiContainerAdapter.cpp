#include "engine/assets/DiContainerAdapter.h"
#include "engine/assets/Content.h"

namespace Engine {

const SceneObject& IDiContainerAdapter::ResourceAt(const std::string& path) {
    return Content::Get().Template("resources/" + path);
}

} // namespace Engine
