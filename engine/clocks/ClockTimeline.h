#pragma once
#include "engine/animation/animator/Animator.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/stage/ParticleSystem.h"

namespace Engine {

/// Runs an object's animator, timeline player and particles at a clock's time scale.
class ClockTimeline : public Component {
public:
    std::string clock = "Combat";
    Ref<Animator> animator;
    Ref<TimelinePlayer> timelinePlayer;
    Ref<ParticleSystem> particleSystem;

    void RunAt(float scale);
    BOOST_DESCRIBE_CLASS(ClockTimeline, (Component), (clock, animator, timelinePlayer, particleSystem), (), ())

protected:
    void Created() override;
};

} // namespace Engine
