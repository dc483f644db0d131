#pragma once
#include "engine/ui/Graphic.h"
#include <optional>

namespace Korvane::Client {
using namespace Engine;

/// A badge that circles on a small ellipse beside the hero.
class HeroScreenTagItem : public Component {
public:
    static constexpr float RotationSpeedFactor = 70; // degrees per second

    vec2 Origin{0};  // the centre of the ellipse
    float Angle = 0; // in degrees

    /// The current position becomes the origin.
    void Initialize(float startAngle);
    /// After `delay` seconds it flies from its anchor to the distance `targetX`, on its own side.
    void Show(float targetX, double delay);
    void Hide();
    void UpdateAnimation();
    bool IsInvertedPosition(float targetX) const { return Origin.x < 0 && targetX > 0; }

    void SetText(std::string text) const { _text->text = std::move(text); }
    void SetRaceImage(std::string_view race) const;
    void SetRoleImage(std::string_view role) const;
    BOOST_DESCRIBE_CLASS(HeroScreenTagItem, (Component), (), (), (_text, _image))

private:
    Ref<Label> _text;
    Ref<Image> _image;
};

/// Shows and moves the hero screen's tags together.
class HeroScreenTags {
public:
    void Initialize(std::vector<Ref<HeroScreenTagItem>> tags);
    /// The wider the hero, the further out the tags stand.
    void Show(float heroColliderRadius);
    void Hide();
    /// Call it every frame.
    void UpdateAnimations() const;

private:
    std::vector<Ref<HeroScreenTagItem>> _tags;
    std::optional<double> _animationStartTime; // none while hidden
};

} // namespace Korvane::Client
