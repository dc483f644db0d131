#pragma once
#include "engine/render/Material.h"
#include "engine/scene/Component.h"

namespace Engine {

/// Something that is seen in the scene. Far things are drawn before near ones; `order` comes before distance, so that a
/// floor is drawn before what stands on it.
class Renderer : public Component {
public:
    int order = 0;
    std::vector<std::shared_ptr<Material>> materials; // may be shared with others

    /// Its first material, for it alone: the first call makes a copy. Without one an empty material.
    Material& material();

    /// In the world.
    struct Bounds {
        vec3 center{0}, size{0};
    };
    virtual Bounds bounds() const;

    /// Hands over what it looks like. Lengths of the world become pixels through the painter's view.
    virtual void Draw(Painter& painter) = 0;

    BOOST_DESCRIBE_CLASS(Renderer, (Component), (order, materials), (), ())

private:
    std::weak_ptr<Material> _own;
};

} // namespace Engine
