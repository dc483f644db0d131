#pragma once
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;

/// Marks a combatant.
class CombatMarkerBase : public Component {
public:
    virtual void Show(bool state) { object().SetActive(state); }
    virtual void SetPosition(vec3 worldPosition) = 0;
    /// Like `SetPosition`, but a marker on a canvas then follows the object.
    virtual void Follow(SceneObject& anchor) { SetPosition(anchor.WorldPosition()); }
    BOOST_DESCRIBE_CLASS(CombatMarkerBase, (Component), (), (), ())
};

/// A marker in world space.
class TurnMarkerView : public CombatMarkerBase {
public:
    void SetPosition(vec3 worldPosition) override { object().SetWorldPosition(worldPosition); }
    BOOST_DESCRIBE_CLASS(TurnMarkerView, (CombatMarkerBase), (), (), ())
};

/// A marker on a canvas that stays over its world position. Its parent must fill the screen.
class ProjectedMarker : public CombatMarkerBase {
public:
    void SetPosition(vec3 worldPosition) override { _worldPosition = worldPosition, _anchor = {}; }
    void Follow(SceneObject& anchor) override { _anchor = anchor; }
    BOOST_DESCRIBE_CLASS(ProjectedMarker, (CombatMarkerBase), (), (), ())

private:
    void LateUpdated() override;
    vec3 _worldPosition{0};
    Ref<SceneObject> _anchor;
};

/// A ring with arrows around the enemy that will be hit. Each time it is shown it pulses once and then turns faint.
class EnemyTargetMarker : public ProjectedMarker {
public:
    void Show(bool state) override;
    BOOST_DESCRIBE_CLASS(EnemyTargetMarker, (ProjectedMarker), (), (), (_arrows, _arrowImages, _circleImage, _delay))

private:
    void AnimateArrow(SceneObject& arrow, Image& image, float startAngle) const;

    std::vector<Ref<SceneObject>> _arrows; // each turns with its parent
    std::vector<Ref<Image>> _arrowImages;
    Ref<Image> _circleImage;
    float _delay = 0.5f;
    std::vector<float> _arrowStartAngles;
};

/// An arrow that bounces over the selected hero.
class SelectedAllyMarker : public ProjectedMarker {
public:
    BOOST_DESCRIBE_CLASS(SelectedAllyMarker, (ProjectedMarker), (), (), (_arrowImage, _speed, _height, _scale))

private:
    void Created() override;

    Ref<Image> _arrowImage;
    float _speed = 0.35f, _height = 60, _scale = 0.85f;
};

} // namespace Korvane::Client
