#include "engine/render/Material.h"
#include "common/json/Json.h"
#include "engine/frame/World.h"
#include "engine/render/Shader.h"

namespace Engine {

ShaderValues& ShaderValues::Globals() { return World::Get().Singleton<ShaderValues>(); }

bool Material::HasProperty(const std::string& name) const {
    const auto* found = Shader::Find(shader.empty() ? Shader::DefaultWithTextures : shader);
    return found && (name == "_MainTex" || std::ranges::count(found->properties, name) > 0);
}

void Material::Loaded() {
    if (!shader.empty() && !ShaderLibrary::Get().Has(shader)) throw ShaderLibrary::Get().MissingError(shader);
}

} // namespace Engine
