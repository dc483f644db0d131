#pragma once
#include "engine/animation/tween/Tween.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;

/// One face of the turn order strip. The places that it is given are its siblings. Each animation returns the tween
/// that ends last.
class TurnOrderCharacterIcon : public Component {
public:
    static constexpr double MoveSeconds = 0.17, CrossSeconds = 0.42;

    /// Stops its animations and waits, invisible, at `place`.
    void Clear(const SceneObject& place);
    void Set(bool isAlly, std::shared_ptr<const Sprite> avatar);
    const std::shared_ptr<const Sprite>& Avatar() const { return _icon->sprite; }

    Tween MoveTo(const SceneObject& target);
    Tween PlayTurnEnded() { return PlayShrinkingAnimation(0); }
    Tween PlayDeath();
    BOOST_DESCRIBE_CLASS(TurnOrderCharacterIcon, (Component), (), (),
                         (_icon, _allyBackground, _enemyBackground, _crossIcon))

private:
    Tween PlayShrinkingAnimation(double delay);

    Ref<Image> _icon;
    Ref<SceneObject> _allyBackground, _enemyBackground, _crossIcon;
};

} // namespace Korvane::Client
