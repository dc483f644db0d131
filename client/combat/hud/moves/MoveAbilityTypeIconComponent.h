#pragma once
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/scene/Callback.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;

/// Flies a played card's type icon to its pip, in an arc.
class MoveAbilityTypeIconComponent : public Component {
public:
    /// Takes world positions. A flight that is interrupted completes at once.
    void MoveIcon(std::shared_ptr<const Sprite> icon, vec3 from, vec3 to, Callback onComplete);
    BOOST_DESCRIBE_CLASS(MoveAbilityTypeIconComponent, (Component), (), (),
                         (_flyingIcon, _flyingIconSprite, _playableDirector, _arcWidth, _progress))

private:
    void Created() override;
    void LateUpdated() override;

    Ref<SceneObject> _flyingIcon;
    Ref<Image> _flyingIconSprite;
    Ref<TimelinePlayer> _playableDirector;
    float _arcWidth = 0; // how far the arc bends to the side of the card
    float _progress = 0; // animated by the timeline
    vec3 _moveFrom{0}, _moveTo{0};
    Callback _onComplete;
};

} // namespace Korvane::Client
