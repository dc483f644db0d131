#pragma once
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

/// Something that is seen in the scene. Far things are drawn before near ones; but a lower `order` comes first wherever
/// it lies, and what has a negative one is ground: shadows fall on it.
class Renderer : public Component {
public:
    int order = 0;
    std::vector<std::shared_ptr<Material>> materials; // may be shared with others

    /// One of its materials, from now on for it alone. One that is not there is made.
    Material& material(std::size_t index = 0);

    struct Bounds {
        vec3 center{0}, size{0};
    };
    /// In the world.
    virtual Bounds bounds() const { return {object().WorldPosition(), vec3(0)}; }

    virtual void DrawShadow(Painter&) {}
    virtual void Draw(Painter& painter) = 0;

    BOOST_DESCRIBE_CLASS(Renderer, (Component), (order, materials), (), ())

protected:
    const Material* look() const { return materials.empty() ? nullptr : materials[0].get(); }
    /// In the scene's light, faded together with everything above it.
    Color light() const;
    /// What lies over its colours at that distance.
    static Color Haze(float distance);

private:
    std::vector<std::weak_ptr<Material>> _own;
};

/// Draws what a camera sees of the scene, and the canvases in front of it.
void DrawScene(Painter& painter, const Camera& camera);

} // namespace Engine
