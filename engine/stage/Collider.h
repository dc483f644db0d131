#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/stage/Ray.h"

namespace Engine {

/// A shape for ray casts. It moves with its object; there is no physics simulation.
class Collider : public Component {
public:
    /// The distance at which a local-space ray hits the shape; 0 if it starts inside.
    virtual std::optional<float> Intersect(const Ray& ray) const = 0;
    BOOST_DESCRIBE_CLASS(Collider, (Component), (), (), ())

protected:
    void Enabled() override;
    void Disabled() override;
};

class BoxCollider : public Collider {
public:
    vec3 center{0}, size{1};
    std::optional<float> Intersect(const Ray& ray) const override;
    BOOST_DESCRIBE_CLASS(BoxCollider, (Collider), (center, size), (), ())
};

/// A capsule along the y axis.
class CapsuleCollider : public Collider {
public:
    vec3 center{0};
    float radius = 0.5f, height = 2; // the height includes both caps
    std::optional<float> Intersect(const Ray& ray) const override;
    BOOST_DESCRIBE_CLASS(CapsuleCollider, (Collider), (center, radius, height), (), ())
};

struct RaycastHit {
    Ref<Collider> collider;
    vec3 point{0};
    float distance = 0;
};
/// The nearest hit among the colliders that pass the filter.
std::optional<RaycastHit> CastRay(const Ray& ray, const std::function<bool(const Collider&)>& filter);
std::optional<RaycastHit> CastRay(const Ray& ray, std::string_view layer);

} // namespace Engine
