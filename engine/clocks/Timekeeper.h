#pragma once
#include "common/lists/OrderedMap.h"
#include "engine/scene/Component.h"
#include <map>

namespace Engine {

class TimelineWrapper;

/// A clock with its own time scale. Each frame it advances by the frame's game time multiplied by the scale;
/// a negative scale rewinds it.
class ScaledClock {
public:
    double time = 0;
    float deltaTime = 0; // in this frame
    float localTimeScale = 1;

    /// Registered timelines run at this clock's scale.
    void Register(TimelineWrapper& timeline);
    void Unregister(TimelineWrapper& timeline);
    void Advance(float seconds);

private:
    std::vector<Ref<TimelineWrapper>> _timelines;
    BOOST_DESCRIBE_CLASS(ScaledClock, (), (localTimeScale), (), ())
};

/// A clock of the `Timekeeper`, shared by its key.
class GlobalClock : public ScaledClock {
public:
    explicit GlobalClock(float scale = 1) { localTimeScale = scale; }
};

/// A clock that belongs to one object.
class LocalClock : public Component, public ScaledClock {
    BOOST_DESCRIBE_CLASS(LocalClock, (Component, ScaledClock), (), (), ())

protected:
    void Created() override;
};

/// Owns the game's named clocks. They advance before services and components update.
class Timekeeper : public Component {
public:
    OrderedMap<std::string, float> clocks; // names and scales at the start

    /// The last one that was created.
    static Timekeeper& Get();
    /// Throws a KeyNotFoundException that names the key.
    GlobalClock& Clock(const std::string& key);
    BOOST_DESCRIBE_CLASS(Timekeeper, (Component), (clocks), (), ())

protected:
    void Created() override;

private:
    std::map<std::string, GlobalClock> _clocks;
};

} // namespace Engine
