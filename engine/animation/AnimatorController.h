#pragma once
#include "engine/animation/Timeline.h"

namespace Engine {

class Animator;

/// Hears when an animator enters and leaves a state on which this is authored.
struct StateBehaviour : Asset {
    virtual void Entered(Animator&) const {}
    virtual void Left(Animator&) const {}
    BOOST_DESCRIBE_CLASS(StateBehaviour, (Asset), (), (), ())
};

/// What a parameter must be: `true`, `false`, a number, or `[from, to]`.
struct Range {
    float from = 0, to = 0;
    bool Holds(float value) const { return value >= from && value <= to; }
};

/// The way to another state, taken as soon as everything holds that it asks for. One that asks for nothing is taken at
/// the end of the animation.
struct Transition {
    std::string to;
    std::string trigger; // used up by the transition
    OrderedMap<std::string, Range> when;
    bool atEnd = false; // not before the end of the animation
    double blend = 0.1; // seconds in which one pose becomes the other
};
BOOST_DESCRIBE_STRUCT(Transition, (), (to, trigger, when, atEnd, blend))

struct AnimatorState {
    std::shared_ptr<const Timeline> animation;
    bool loops = false;
    float speed = 1;
    std::vector<std::shared_ptr<const StateBehaviour>> behaviours;
    std::vector<Transition> transitions;
};
BOOST_DESCRIBE_STRUCT(AnimatorState, (), (animation, loops, speed, behaviours, transitions))

/// The states of an animator; it begins in the first one. What a state's animation does not move stands as authored.
struct AnimatorController : Asset {
    static constexpr const char* Folder = "animators/";
    OrderedMap<std::string, AnimatorState> states;
    std::vector<Transition> transitions; // from every state, before its own
    void Loaded() override;
    BOOST_DESCRIBE_CLASS(AnimatorController, (Asset), (states, transitions), (), ())
};

} // namespace Engine

template <> struct Common::JsonCodec<Engine::Range> {
    static void Read(const json::value& from, Engine::Range& to, const Place& place);
};
