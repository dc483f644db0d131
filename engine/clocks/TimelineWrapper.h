#pragma once
#include "common/json/Describe.h"
#include "engine/scene/Component.h"

namespace Engine {

class Animator;
class LocalClock;
class ParticleSystem;
class ScaledClock;
class TimelinePlayer;

/// Runs an object's animator, timeline player and particles at a clock's time scale. Nothing else follows the clock.
class TimelineWrapper : public Component {
public:
    enum class Mode { Global, Local };
    DESCRIBE_NESTED_ENUM(Mode, Global, Local)

    Mode mode = Mode::Global;
    std::string globalClockKey = "Combat";
    bool rewindable = false; // otherwise particles stand still while the clock runs backwards

    void RunAt(float scale);
    /// Takes it off its clock, back to normal speed.
    void Terminate();

    BOOST_DESCRIBE_CLASS(TimelineWrapper, (Component), (mode, globalClockKey, rewindable), (),
                         (_localClock, _timelinePlayer, _animator, _particleSystem))

protected:
    void Created() override;
    void Destroyed() override { Terminate(); }

private:
    Ref<ScaledClock> FindClock() const;

    Ref<LocalClock> _localClock;
    Ref<TimelinePlayer> _timelinePlayer;
    Ref<Animator> _animator;
    Ref<ParticleSystem> _particleSystem;
    Ref<ScaledClock> _clock;
};

} // namespace Engine
