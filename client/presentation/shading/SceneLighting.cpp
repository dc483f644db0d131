/*
 * Hands a lighting asset to the shaders by copying its fields into the global values, when the
 * component is enabled or a caller asks for it.
 */
#include "client/presentation/shading/SceneLighting.h"
#include "client/foundation/log/ILog.h"
#include "client/presentation/shading/ShaderIDs.h"
#include "engine/render/Material.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {

// Each call writes the whole set, even a null matcap, so nothing of the previous lighting is left
// mixed in. `CardColor` stays out of it.
void SceneLightingObject::SetShaderProperties() const {
    auto& globals = ShaderValues::Globals();
    globals.textures[ShaderIDs::CharacterLightingMatcap] = CharacterMatcap;
    globals.colors[ShaderIDs::CharacterGlobalTint] = CharacterTint;
    globals.floats[ShaderIDs::CharacterMatcapHighlightStrength] = CharacterLightStrength;
    globals.floats[ShaderIDs::CharacterMatcapStrength] = CharacterMatcapStrength;
    globals.colors[ShaderIDs::EnvironmentGlobalTint] = EnvironmentTint;
    globals.floats[ShaderIDs::EnvironmentLightStrength] = EnvironmentLightStrength;
    globals.floats[ShaderIDs::EnvironmentGIStrength] = EnvironmentLightmapStrength;
}

void SceneLighting::SetShaderProperties() const {
    if (Lighting) Lighting->SetShaderProperties();
}

// Without an asset this only warns, and the values applied before stay.
void SceneLighting::Enabled() {
    if (!Lighting)
        Log::Instance().Warning("[SceneLighting] No lighting asset is assigned to \"" + object().name + "\".");
    SetShaderProperties();
}

} // namespace Korvane::Client
