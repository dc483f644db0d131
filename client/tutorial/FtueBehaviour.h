#pragma once
#include "client/services/tutorial/FtueSteps.h"
#include "common/tasks/Task.h"
#include "engine/scene/Callback.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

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
    /// Nothing happens when it isn't the current one any more. The next behaviour runs inside this call, and may reuse
    /// this object, so call it last.
    void GoToNextBehaviour(bool isUserInteraction = false);

private:
    const std::vector<FtueStepBehaviourType> _types;
    const FtueStepBehaviour* _behaviour = nullptr; // of the authored steps, which live as long as the app
};

/// Base of behaviours without a scene object. To add one, write a class as in `behaviours/` and list it in
/// `behaviours/BehaviourFactory.cpp`. Its constructor may take services. It lives until the next behaviour starts and
/// its coroutines have ended.
class FtueBehaviourBase : public IFtueBehaviour, public std::enable_shared_from_this<FtueBehaviourBase> {
public:
    /// While it is, its record is not executed again.
    virtual bool IsUnderWay() const { return false; }

protected:
    using IFtueBehaviour::IFtueBehaviour;
};

/// Base of behaviours that take frames. A failure is logged.
class FtueAsyncBehaviourBase : public FtueBehaviourBase {
public:
    bool IsUnderWay() const final { return _isUnderWay; }

protected:
    using FtueBehaviourBase::FtueBehaviourBase;
    virtual Task<> ExecuteAsync() = 0;
    /// Await it before any gateway request, and stop if it returns false: there is no connection (the error dialog is
    /// then shown), or the tutorial has advanced meanwhile.
    Task<bool> VerifyInternetConnection();

private:
    void OnExecute() final { Run(); }
    Task<> Run();

    bool _isUnderWay = false;
};

/// Base of views that the tutorial makes from a template.
class FtueViewBehaviourBase : public Component, public IFtueBehaviour {
public:
    BOOST_DESCRIBE_CLASS(FtueViewBehaviourBase, (Component), (), (), ())

protected:
    using IFtueBehaviour::IFtueBehaviour;
    /// Destroys the view after `delay` seconds of game time.
    void StartDestroyingObject(double delay);
    /// Runs the action after `delay` seconds of game time, even if the view is gone by then.
    static void StartDestroyingObject(Callback action, double delay);

    /// Taps that come too soon after this call are the rest of the tap that ended the previous behaviour.
    void RestartTapGuard();
    bool AcceptsTap(double guardSeconds = 0.25) const;

private:
    double _tapGuardStart = 0; // by `Input::time`
};

} // namespace Korvane::Client
