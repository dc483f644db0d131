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

/// A behaviour attached to a scene object. Derive from it, list the fields that content sets in one
/// `BOOST_DESCRIBE_CLASS` line, and add the class to its module's Register function. Services are injected through a
/// public `Construct(...)`, which runs on all components of a template before any hook.
class Component : public Tracked {
public:
    SceneObject& object() const { return *_object; }
    /// Null if the class is not registered.
    const ComponentType* type() const { return _type; }

    /// Runs `Construct` of its class and base classes.
    void Inject(Container& services);

    /// Independent of the object's active flag. A disabled component gets no updates, drawing or input.
    bool enabled() const { return _enabled; }
    void SetEnabled(bool enabled);
    /// Enabled, on an object that is active in the scene.
    bool running() const { return _running; }

    /// Runs a routine for as long as this component lives, active or not. Its first step runs now.
    RoutineHandle Start(Routine routine);
    void StopAll();

    /// Subscribes for the lifetime of this component.
    template <class... Args, class F> void Listen(Event<Args...>& event, F callback) {
        AddSubscription(event.Subscribe(std::move(callback)));
    }
    void AddSubscription(Subscription subscription) { _subscriptions.push_back(std::move(subscription)); }

protected:
    virtual void Created() {}     // once, when its object is first active
    virtual void Enabled() {}     // each time it begins to run
    virtual void Started() {}     // once, before the first Updated
    virtual void Updated() {}     // every frame
    virtual void LateUpdated() {} // every frame, after animation and before layout
    virtual void Disabled() {}    // each time it stops running, inside the call that stops it
    virtual void Destroyed() {}   // once, on destruction, if Created ran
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
