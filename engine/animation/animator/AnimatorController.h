#pragma once
#include "engine/animation/timeline/Timeline.h"

namespace Engine {

class Animator;

/// Is notified when an animator enters or exits the state that lists it.
struct StateBehaviour : Asset {
    virtual void Entered(Animator&) const {}
    virtual void Exited(Animator&) const {}
    BOOST_DESCRIBE_CLASS(StateBehaviour, (Asset), (), (), ())
};

/// A condition on a parameter: `true`, `false`, a number, or `[from, to]`.
struct ParameterRange {
    float from = 0, to = 0;
    bool Contains(float value) const { return value >= from && value <= to; }
};

/// A transition to another state, taken as soon as all its conditions hold. Without conditions it is taken at the end
/// of the animation.
struct Transition {
    std::string to;
    std::string trigger; // consumed by the transition
    OrderedMap<std::string, ParameterRange> when;
    bool atEnd = false; // not before the end of the animation
    double blend = 0.1; // cross-fade duration in seconds
};
BOOST_DESCRIBE_STRUCT(Transition, (), (to, trigger, when, atEnd, blend))

struct AnimatorState {
    std::shared_ptr<const Timeline> animation;
    bool loops = false;
    float speed = 1;
    bool exclusive = false;  // only its own transitions apply; triggers of those from any state are dropped
    std::string cycleOffset; // a parameter that tells where the animation starts, as a fraction of its length
    std::vector<std::shared_ptr<const StateBehaviour>> behaviours;
    std::vector<Transition> transitions;
};
BOOST_DESCRIBE_STRUCT(AnimatorState, (), (animation, loops, speed, exclusive, cycleOffset, behaviours, transitions))

/// An animator's states; it starts in the first. Fields that a state does not animate keep their authored values.
struct AnimatorController : Asset {
    static constexpr const char* Folder = "animators/";
    OrderedMap<std::string, AnimatorState> states;
    std::vector<Transition> transitions; // from any state; checked before the state's own
    /// Layers 1 and up: state machines that run beside this one and add their offsets from the authored values.
    std::vector<std::shared_ptr<const AnimatorController>> layers;

    /// The parameters that its states, transitions and layers read, in order of appearance.
    std::vector<std::string> Parameters() const;
    void Loaded() override;
    BOOST_DESCRIBE_CLASS(AnimatorController, (Asset), (states, transitions, layers), (), ())
};

} // namespace Engine

template <> struct Common::JsonCodec<Engine::ParameterRange> {
    static void Read(const json::value& from, Engine::ParameterRange& to, const JsonLocation& location);
};
