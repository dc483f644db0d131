#pragma once
#include "common/lists/OrderedMap.h"
#include "engine/render/textures/Texture.h"
#include <string>

namespace Engine {

/// Values for the shader uniforms of the same names. Names that a shader lacks are stored and have no effect.
///
/// A uniform takes the first value found among: the renderer's or graphic's own values, its material, the camera's
/// values, the global values, the default in the shader's file.
struct ShaderValues {
    Common::OrderedMap<std::string, float> floats;
    Common::OrderedMap<std::string, Color> colors;
    Common::OrderedMap<std::string, vec4> vectors;
    Common::OrderedMap<std::string, mat4> matrices; // set by code only
    Common::OrderedMap<std::string, std::shared_ptr<const Texture>> textures;

    /// The values for all materials of this world.
    static ShaderValues& Globals();
    bool empty() const {
        return floats.empty() && colors.empty() && vectors.empty() && matrices.empty() && textures.empty();
    }
    BOOST_DESCRIBE_CLASS(ShaderValues, (), (floats, colors, vectors, textures), (), ())
};

/// A shader and values for it. Changing a shared material affects all its users; a copy is independent.
///
///     material->floats["_Stealth"] = 0.5f;
///
/// Three names are read by the engine itself: the texture "_MainTex" replaces the sprite that is drawn, the float
/// "_Element" selects among a sprite's `tints`, and the float "_RasterScale" scales the resolution of its raster.
struct Material : Asset, ShaderValues {
    static constexpr const char* Folder = "materials/";
    std::string shader; // a file in `content/shaders/`; empty: "Default", on a mesh "Solid"

    /// Whether its shader declares a uniform of that name.
    bool HasProperty(const std::string& name) const;
    void Loaded() override;
    BOOST_DESCRIBE_CLASS(Material, (Asset, ShaderValues), (shader), (), ())
};

} // namespace Engine
