#pragma once
#include "engine/render/textures/Texture.h"
#include "engine/scene/Component.h"
#include "model/heroes/Character.h"

namespace Korvane::Client {
using namespace Engine;

/// The light of a scene, as the shaders of `shaders/include/SceneLighting` read it. The defaults are neutral.
struct SceneLightingObject : Asset {
    static constexpr const char* Folder = "lighting/";

    std::shared_ptr<const Texture> CharacterMatcap; // a lit ball: mid-grey is neutral
    float CharacterLightStrength = 0;               // of the matcap's highlights
    float CharacterMatcapStrength = 0;              // of the matcap's shades
    Color CharacterTint;
    float EnvironmentLightStrength = 1;    // of the point lights
    float EnvironmentLightmapStrength = 1; // of the light that is painted into the scenery
    Color EnvironmentTint;
    Model::CharacterColor CardColor = Model::CharacterColor::None; // tints the battle's cards

    /// Writes the global shader values.
    void SetShaderProperties() const;

    BOOST_DESCRIBE_CLASS(SceneLightingObject, (Asset),
                         (CharacterMatcap, CharacterLightStrength, CharacterMatcapStrength, CharacterTint,
                          EnvironmentLightStrength, EnvironmentLightmapStrength, EnvironmentTint, CardColor),
                         (), ())
};

/// Applies its lighting whenever it is enabled. The values stay until another one is applied.
class SceneLighting : public Component {
public:
    std::shared_ptr<const SceneLightingObject> Lighting;
    void SetShaderProperties() const;
    BOOST_DESCRIBE_CLASS(SceneLighting, (Component), (Lighting), (), ())

private:
    void Enabled() override;
};

} // namespace Korvane::Client
