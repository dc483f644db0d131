#include "engine/render/renderers/Renderer.h"

namespace Engine {

Material& Renderer::material(std::size_t index) {
    if (index >= materials.size()) materials.resize(index + 1);
    if (index >= _instances.size()) _instances.resize(index + 1);
    auto& material = materials[index];
    if (!material || _instances[index].lock() != material) {
        material = material ? std::make_shared<Material>(*material) : std::make_shared<Material>();
        _instances[index] = material;
    }
    return *material;
}

Appearance Renderer::appearance(std::size_t materialIndex) const {
    return {.material = materialIndex < materials.size() ? materials[materialIndex].get() : nullptr,
            .values = &values,
            .color = color,
            .overlay = overlayColor,
            .ambient = true,
            .fog = true};
}

} // namespace Engine
