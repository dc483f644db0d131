#pragma once
#include "common/lists/OrderedMap.h"
#include "engine/render/Painter.h"
#include <string>

namespace Engine {

/// Named shader values. Unknown names are stored and have no effect. Changing a shared material affects all its users;
/// a copy is independent.
///
///     material->floats["_Stealth"] = 0.5f;
struct Material : Asset {
    static constexpr const char* Folder = "materials/";
    std::string shader;
    Common::OrderedMap<std::string, float> floats;
    Common::OrderedMap<std::string, Color> colors;
    Common::OrderedMap<std::string, vec4> vectors;
    Common::OrderedMap<std::string, std::shared_ptr<const Texture>> textures;
    BOOST_DESCRIBE_CLASS(Material, (Asset), (shader, floats, colors, vectors, textures), (), ())
};

/// Draws a texture with a material's values applied. The supported names:
///
///     _Color               multiplies its colours
///     _Grayscale           desaturation, 0 to 1
///     _Stealth             fade to a translucent silhouette, 0 to 1
///     _Element             which of a sprite's `tints` colours it
///     _Gradient            a sprite whose first colour is used as an overlay
///     _Progress, _Range    the visible fraction, from the left
///     _MainTex             replaces the texture; _MainTex_ST is its UV rectangle: width, height, left, bottom
///     _BackgroundTex       below it
///     _ColorMap, _LightingMap, _EffectMap    over it, the last two in _CardLightingColor and _FxLightingColor
class MaterialBinding {
public:
    void Draw(Painter& painter, const Material* material, const std::shared_ptr<const Texture>& texture,
              RasterSize baseSize, const mat4& toScreen, const Rect& area, Tint tint, Rect uvRect = {{0, 0}, {1, 1}});

private:
    RasterState _mainState;
    std::vector<RasterState> _extraStates; // one for each additional texture of the material
};

} // namespace Engine
