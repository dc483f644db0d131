#pragma once
#include "client/tutorial/FtueSteps.h"
#include "common/tasks/Task.h"
#include "engine/scene/Component.h"

namespace Korvane::Client {
class FtueService;
class ObjectTagService;

/// Carries out behaviours of the tutorial, each its own type or types.
class IFtueBehaviour {
public:
    virtual ~IFtueBehaviour() = default;
    /// Throws an ArgumentException, before anything happens, when the behaviour is of another type.
    virtual void Execute(const FtueStepBehaviour& behaviour) = 0;
    virtual void Exit(const FtueStepBehaviour&) {}

protected:
    static void ValidateBehaviourType(FtueStepBehaviourType expected, const FtueStepBehaviour& behaviour);
};

/// Base of behaviours that need no object of their own. It lives until what it waits for has ended.
class FtueBehaviourBase : public IFtueBehaviour, public std::enable_shared_from_this<FtueBehaviourBase> {
public:
    void Execute(const FtueStepBehaviour& behaviour) final;

protected:
    explicit FtueBehaviourBase(FtueStepBehaviourType type) : _type(type) {}
    virtual void OnExecute() = 0;

    const FtueStepBehaviour& Behaviour() const { return *_behaviour; }
    void GoToNextBehaviour(const std::string& parameter = "", bool isUserInteraction = false);
    /// Ask before something that needs the gateway. Without a connection the player is told, and the tutorial stays
    /// where it is.
    Task<bool> VerifyInternetConnection();

private:
    const FtueStepBehaviourType _type;
    const FtueStepBehaviour* _behaviour = nullptr; // of the authored steps, which live as long as the app
};

/// Base of views that the tutorial makes from a template.
class FtueViewBehaviourBase : public Engine::Component, public IFtueBehaviour {
public:
    void Construct(ObjectTagService& objectTagService, FtueService& ftueService);
    void Execute(const FtueStepBehaviour& behaviour) final;
    void Exit(const FtueStepBehaviour&) final { OnExit(); }
    BOOST_DESCRIBE_CLASS(FtueViewBehaviourBase, (Engine::Component), (), (), ())

protected:
    virtual FtueStepBehaviourType Type() const = 0;
    virtual void OnExecute() = 0;
    virtual void OnExit() {}

    const FtueStepBehaviour& Behaviour() const { return *_behaviour; }
    ObjectTagService& objectTagService() const { return *_objectTagService; }
    void GoToNextBehaviour(const std::string& parameter = "", bool isUserInteraction = false);
    /// Takes the view away after so many seconds of game time.
    void StartDestroyingObject(double delay);

private:
    ObjectTagService* _objectTagService = nullptr;
    FtueService* _ftueService = nullptr;
    const FtueStepBehaviour* _behaviour = nullptr;
};

} // namespace Korvane::Client
