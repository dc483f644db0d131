#pragma once
#include "common/lists/OrderedMap.h"
#include "engine/scene/Component.h"
#include <map>

namespace Engine {

class ClockTimeline;

/// A clock with its own time scale. Each frame it advances by the frame's game time multiplied by the scale.
class GlobalClock {
public:
    explicit GlobalClock(float scale = 1) : localTimeScale(scale) {}
    double time = 0;
    float deltaTime = 0; // in this frame
    float localTimeScale = 1;

    /// Registered timelines run at this clock's scale.
    void Register(ClockTimeline& timeline);
    void Unregister(ClockTimeline& timeline);
    void Advance(float seconds);

private:
    std::vector<Ref<ClockTimeline>> _timelines;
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
