#pragma once
#include "engine/render/Material.h"
#include "engine/render/textures/Sprite.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

/// Draws something in the scene. Renderers are sorted by `order`, then back to front. Those with a negative order count
/// as ground: they are drawn before the shadows.
class Renderer : public Component {
public:
    int order = 0;
    std::vector<std::shared_ptr<Material>> materials; // may be shared with others

    /// Returns this renderer's own instance of a material, copying or creating it on first use.
    Material& material(std::size_t index = 0);

    struct Bounds {
        vec3 center{0}, size{0};
    };
    /// In world space.
    virtual Bounds bounds() const { return {object().WorldPosition(), vec3(0)}; }

    virtual void DrawShadow(Painter&) {}
    virtual void Draw(Painter& painter) = 0;

    BOOST_DESCRIBE_CLASS(Renderer, (Component), (order, materials), (), ())

protected:
    const Material* mainMaterial() const { return materials.empty() ? nullptr : materials[0].get(); }
    /// The scene's ambient light, with the alpha inherited from the object's ancestors.
    Color ambientColor() const;
    /// The fog colour at a distance; its alpha is the fog's density.
    static Color FogAt(float distance);

private:
    std::vector<std::weak_ptr<Material>> _instances;
};

/// Draws the renderers that are visible to a camera.
void DrawScene(Painter& painter, const Camera& camera);

} // namespace Engine
