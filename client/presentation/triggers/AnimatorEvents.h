#pragma once
#include "engine/animation/animator/AnimatorController.h"

/// How an animator tells the game what it has reached.
namespace Korvane::Client {
using namespace Engine;

/// Publishes a `TriggerAnimationMessage` when the animator enters the state.
struct TriggerEventOnEnterState : StateBehaviour {
    std::string _eventName;
    void Entered(Animator&) const override;
    BOOST_DESCRIBE_CLASS(TriggerEventOnEnterState, (StateBehaviour), (_eventName), (), ())
};

/// Publishes a `TriggerAnimationMessage` when the animator leaves the state.
struct TriggerEventOnExitState : StateBehaviour {
    std::string _eventName;
    void Exited(Animator&) const override;
    BOOST_DESCRIBE_CLASS(TriggerEventOnExitState, (StateBehaviour), (_eventName), (), ())
};

/// Stands beside a character's animator, whose animations call its methods.
class CharacterAnimationEventReceiver : public Component {
public:
    void LevelUpComplete();
    BOOST_DESCRIBE_CLASS(CharacterAnimationEventReceiver, (Component), (LevelUpComplete), (), ())
};

} // namespace Korvane::Client
