#pragma once
#include "common/events/Event.h"
#include "engine/frame/Routine.h"
#include "engine/scene/Ref.h"
#include <boost/describe.hpp>

namespace Common {
class Container;
}

namespace Engine {

class SceneObject;
class World;
struct ComponentType;

/// What a scene object can do. Derive from it, list the fields that content sets in one `BOOST_DESCRIBE_CLASS` line,
/// and name the class in its module's Register function. Services come through a public `Construct(...)`, which has run
/// on all components of a template before any hook.
class Component : public Tracked {
public:
    SceneObject& object() const { return *_object; }
    /// None when no Register function names it.
    const ComponentType* type() const { return _type; }

    /// Runs `Construct` of its class and of those it derives from.
    void Inject(Container& services);

    /// Its own switch, apart from the object's: hooks, drawing and input stop with it.
    bool enabled() const { return _enabled; }
    void SetEnabled(bool enabled);
    /// Enabled, on an object that is active in the scene.
    bool running() const { return _running; }

    /// Runs a routine for as long as this component lives, active or not. Its first step runs now.
    RoutineHandle Start(Routine routine);
    void StopAll();

    /// Calls back for as long as this component lives.
    template <class... Args, class F> void Listen(Event<Args...>& event, F callback) {
        Hold(event.Subscribe(std::move(callback)));
    }
    void Hold(Subscription subscription) { _subscriptions.push_back(std::move(subscription)); }

protected:
    virtual void Created() {}     // once, when its object is first active
    virtual void Enabled() {}     // each time it begins to run
    virtual void Started() {}     // once, before the first Updated
    virtual void Updated() {}     // every frame
    virtual void LateUpdated() {} // every frame, after animation and before layout: what follows a pose moves here
    virtual void Disabled() {}    // each time it stops running, inside the call that stops it
    virtual void Destroyed() {}   // once, at the end, if there was a Created
    BOOST_DESCRIBE_CLASS(Component, (), (), (), ())

private:
    friend class SceneObject;
    friend class World;
    SceneObject* _object = nullptr;
    const ComponentType* _type = nullptr;
    std::vector<Subscription> _subscriptions;
    bool _enabled = true, _created = false, _running = false, _started = false;
};

} // namespace Engine
