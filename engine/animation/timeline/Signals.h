#pragma once
#include "engine/animation/timeline/Timeline.h"
#include <map>

namespace Engine {

/// Runs an action once, when the clip starts.
struct InstantBehaviour : ClipBehaviour {
    std::function<void()> action;
    explicit InstantBehaviour(std::function<void()> action) : action(std::move(action)) {}
    void Started() override { action(); }
};

/// A named event that timelines can send.
struct Signal : Asset {
    static constexpr const char* Folder = "signals/";
    BOOST_DESCRIBE_CLASS(Signal, (Asset), (), (), ())
};

/// Sends a signal to the receiver on the object that is bound to its track.
struct SignalClip : ClipAsset {
    std::shared_ptr<const Signal> signal;
    std::unique_ptr<ClipBehaviour> Make(const ClipContext& context) const override;
    BOOST_DESCRIBE_CLASS(SignalClip, (ClipAsset), (signal), (), ())
};

/// Receives signals: `Listen(receiver->On(*_started), [this] { … })`.
class SignalReceiver : public Component {
public:
    Event<>& On(const Signal& signal) { return _events[&signal]; }
    BOOST_DESCRIBE_CLASS(SignalReceiver, (Component), (), (), ())

private:
    std::map<const Signal*, Event<>> _events;
};

/// Calls a reflected method of a component on the player's or animator's object.
struct CallClip : ClipAsset {
    std::string method;
    json::value argument; // for a method that takes one
    void Loaded() override;
    std::unique_ptr<ClipBehaviour> Make(const ClipContext& context) const override;
    BOOST_DESCRIBE_CLASS(CallClip, (ClipAsset), (method, argument), (), ())
};

} // namespace Engine
