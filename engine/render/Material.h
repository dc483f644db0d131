#pragma once
#include "common/lists/OrderedMap.h"
#include "engine/render/Painter.h"
#include <string>

namespace Engine {

/// How a surface looks: values by name. A name that means nothing here is kept and changes nothing. Everything that
/// holds the same material changes with it; a copy stands on its own.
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

/// Draws an image with what a material makes of it. The names that change something:
///
///     _Color               multiplies its colours
///     _Grayscale           how much of its colour is gone
///     _Stealth             how far it fades into a pale shape
///     _Element             which of a sprite's `tints` colours it
///     _Gradient            an image whose colour covers it
///     _Progress, _Range    the part that is seen, from the left
///     _MainTex             in its place; _MainTex_ST says which part: width, height, left, bottom
///     _BackgroundTex       below it
///     _ColorMap, _LightingMap, _EffectMap    over it, the last two in _CardLightingColor and _FxLightingColor
class Coating {
public:
    void Draw(Painter& painter, const Material* material, const std::shared_ptr<const Texture>& image, Seen rest,
              const mat4& toScreen, const Rect& area, Dye dye, Rect part = {{0, 0}, {1, 1}});

private:
    Shown _shown;
    std::vector<Shown> _others; // one for each further image of the material
};

} // namespace Engine
