#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/stage/Ray.h"

namespace Engine {

/// Gives its object a body that rays can hit. It moves with the object; nothing bounces off it.
class Collider : public Component {
public:
    /// How far a ray of the object's own space goes until it meets the body. From inside it is 0.
    virtual std::optional<float> Meet(const Ray& ray) const = 0;
    BOOST_DESCRIBE_CLASS(Collider, (Component), (), (), ())

protected:
    void Enabled() override;
    void Disabled() override;
};

class BoxCollider : public Collider {
public:
    vec3 center{0}, size{1};
    std::optional<float> Meet(const Ray& ray) const override;
    BOOST_DESCRIBE_CLASS(BoxCollider, (Collider), (center, size), (), ())
};

/// Stands upright: a tube with round ends.
class CapsuleCollider : public Collider {
public:
    vec3 center{0};
    float radius = 0.5f, height = 2; // with both ends
    std::optional<float> Meet(const Ray& ray) const override;
    BOOST_DESCRIBE_CLASS(CapsuleCollider, (Collider), (center, radius, height), (), ())
};

struct Hit {
    Ref<Collider> collider;
    vec3 point{0};
    float distance = 0;
};
/// The nearest of the colliders that are wanted.
std::optional<Hit> CastRay(const Ray& ray, const std::function<bool(const Collider&)>& wanted);
std::optional<Hit> CastRay(const Ray& ray, std::string_view layer);

} // namespace Engine
