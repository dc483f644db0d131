#pragma once
#include "engine/render/DrawList.h"
#include "engine/render/textures/Sprite.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

class Painter;
class RenderGroup;

/// Draws something in the scene. Renderers are sorted by sorting layer, then by `order`, then solids first, then back
/// to front. Those with a negative order count as ground: they are drawn before the shadows.
class Renderer : public Component {
public:
    int order = 0;
    std::string sortingLayer;                         // one of `content/sorting-layers.json`; empty: "Default"
    std::vector<std::shared_ptr<Material>> materials; // may be shared with others
    ShaderValues values;                              // override those of its materials, for this renderer alone
    Color color;                                      // multiplies its colours
    Color overlayColor{1, 1, 1, 0};                   // mixed in by its alpha, for flashes
    bool grouped = true;                              // whether it joins a `RenderGroup` above it

    /// Returns this renderer's own instance of a material, copying or creating it on first use.
    Material& material(std::size_t index = 0);

    struct Bounds {
        vec3 center{0}, size{0};
    };
    /// In world space.
    virtual Bounds bounds() const { return {object().WorldPosition(), vec3(0)}; }

    // ---- for rendering
    virtual void DrawShadow(Painter&, const mat4& /*toWorld*/) {}
    virtual void Draw(Painter& painter, const mat4& toWorld) = 0;
    /// Whether it writes depth.
    virtual bool IsSolid(Painter&) const { return false; }
    virtual RenderGroup* AsGroup() { return nullptr; }
    /// Its material, values and colours, in the scene's ambient light and fog.
    Appearance appearance(std::size_t materialIndex = 0) const;

    BOOST_DESCRIBE_CLASS(Renderer, (Component), (order, sortingLayer, materials, values, color, overlayColor, grouped),
                         (), ())

private:
    std::vector<std::weak_ptr<Material>> _instances;
};

} // namespace Engine
