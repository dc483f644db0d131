#pragma once
#include "engine/animation/Animator.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/stage/ParticleSystem.h"

namespace Engine {

/// Ties what moves an object to a clock: it runs at the clock's scale.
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
