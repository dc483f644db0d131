#pragma once
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// Tries an animation on a model: fires its trigger once whenever `Play` is set.
class SetAnimation : public Component {
public:
    /// A member's trigger is its name followed by "Trigger".
    enum class Animation {
        Hurt,
        Buff,
        Attack,
        Ability_1,
        Ability_2,
        Ability_3,
        Passive,
        Victory,
        Death,
        Run,
        Arrive,
        LandingSkill,
        Incapacited,
        IdleReady_Gesture,
        IdleStand_Gesture,
        IdleStand_Touch,
        LevelUp,
        Revive
    };
    DESCRIBE_NESTED_ENUM(Animation, Hurt, Buff, Attack, Ability_1, Ability_2, Ability_3, Passive, Victory, Death, Run,
                         Arrive, LandingSkill, Incapacited, IdleReady_Gesture, IdleStand_Gesture, IdleStand_Touch,
                         LevelUp, Revive)

    Ref<SceneObject> model; // has the animator
    Animation anim = Animation::Hurt;
    bool Play = false;
    BOOST_DESCRIBE_CLASS(SetAnimation, (Component), (model, anim, Play), (), ())

private:
    void Updated() override;
};

} // namespace Korvane::Client
