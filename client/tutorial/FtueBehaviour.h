#pragma once
#include "client/tutorial/FtueSteps.h"
#include "common/tasks/Task.h"
#include "engine/scene/Component.h"

namespace Korvane::Client {

/// Executes an authored tutorial behaviour, then calls `GoToNextBehaviour`, immediately or after the player has acted.
/// On failure the tutorial does not advance.
class IFtueBehaviour {
public:
    virtual ~IFtueBehaviour() = default;
    /// Throws an ArgumentException, before anything happens, when the record is of another type.
    void Execute(const FtueStepBehaviour& behaviour);
    /// Removes what the behaviour shows. Called with the record that requests the removal.
    void Exit(const FtueStepBehaviour& behaviour);

protected:
    explicit IFtueBehaviour(std::initializer_list<FtueStepBehaviourType> types) : _types(types) {}
    virtual void OnExecute() = 0;
    virtual void OnExit() {}

    const FtueStepBehaviour& Behaviour() const { return *_behaviour; }
    /// False if the tutorial has advanced past this behaviour.
    bool IsCurrent() const;
    /// Nothing happens when it isn't the current one any more.
    void GoToNextBehaviour(bool isUserInteraction = false);

private:
    const std::vector<FtueStepBehaviourType> _types;
    const FtueStepBehaviour* _behaviour = nullptr; // of the authored steps, which live as long as the app
};

/// Base of behaviours without a scene object. To add one, write a class as in `behaviours/` and list it in
/// `FtuePresenter.cpp`. Its constructor may take services. It lives until the next behaviour starts and its coroutines
/// have ended.
class FtueBehaviourBase : public IFtueBehaviour, public std::enable_shared_from_this<FtueBehaviourBase> {
protected:
    using IFtueBehaviour::IFtueBehaviour;
    /// Await it before any gateway request, and stop if it returns false: there is no connection (the error dialog is
    /// then shown), or the tutorial has advanced meanwhile.
    Task<bool> VerifyInternetConnection();
};

/// Base of views that the tutorial makes from a template.
class FtueViewBehaviourBase : public Engine::Component, public IFtueBehaviour {
public:
    BOOST_DESCRIBE_CLASS(FtueViewBehaviourBase, (Engine::Component), (), (), ())

protected:
    using IFtueBehaviour::IFtueBehaviour;
    /// Destroys the view after `delay` seconds of game time.
    void StartDestroyingObject(double delay);
};

} // namespace Korvane::Client
