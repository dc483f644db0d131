/*
 * Copies object poses and component fields into the global shader values, where a second writer of
 * the same name replaces the first. Only the sun is refreshed on each update; the rest are read
 * when their component starts or is enabled, so later changes aren't picked up by themselves.
 */
#include "client/presentation/shading/GlobalShaderValues.h"
#include "engine/render/renderers/Renderer.h"
#include <glm/gtc/quaternion.hpp>

namespace Korvane::Client {

void TextureController::Started() {
    auto& globals = ShaderValues::Globals();
    globals.vectors["_VecDirection"] = vec4(object().Up(), 0);
    globals.floats["_Multiply"] = blend;
    globals.floats["_Additive"] = amount;
}

void WindController::Enabled() {
    auto& globals = ShaderValues::Globals();
    globals.matrices["_WindDirection"] = glm::mat4_cast(object().WorldRotation());
    globals.floats["_WindStrength"] = windStrength;
}

void SunShader::Updated() { ShaderValues::Globals().vectors["_Sun"] = vec4(object().WorldPosition(), 0); }

void BlendBounds::Started() {
    const auto ground = object().Get<Renderer>();
    const vec3 bounds = ground->bounds().size, position = object().WorldPosition();
    // The floor keeps the division below finite for a ground without extent.
    const vec2 size = glm::max(vec2(bounds.x, bounds.z), 0.001f);
    const vec4* scaleOffset = ground->materials.empty() ? nullptr : ground->materials[0]->vectors.Get("_MainTex_ST");
    auto& globals = ShaderValues::Globals();
    // The offset is in ground sizes: x = 5 on a ground 20 wide gives 0.25.
    globals.vectors["_UV"] = vec4(size, vec2(position.x, position.z) / size);
    globals.vectors["_TerrainScaleOffset"] = scaleOffset ? *scaleOffset : vec4(1, 1, 0, 0);
}

} // namespace Korvane::Client
