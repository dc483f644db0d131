#pragma once
#include "client/tutorial/FtueSteps.h"
#include "common/tasks/Task.h"
#include "engine/scene/Component.h"

namespace Korvane::Client {

/// Carries out behaviours of the tutorial: it does what the authored record says and then calls `GoToNextBehaviour`, at
/// once or when the player has acted. What fails keeps the tutorial where it is.
class IFtueBehaviour {
public:
    virtual ~IFtueBehaviour() = default;
    /// Throws an ArgumentException, before anything happens, when the record is of another type.
    void Execute(const FtueStepBehaviour& behaviour);
    /// Takes away what it shows, for a record of the type that asks for it.
    void Exit(const FtueStepBehaviour& behaviour);

protected:
    explicit IFtueBehaviour(std::initializer_list<FtueStepBehaviourType> types) : _types(types) {}
    virtual void OnExecute() = 0;
    virtual void OnExit() {}

    const FtueStepBehaviour& Behaviour() const { return *_behaviour; }
    /// False when the tutorial has left it meanwhile.
    bool IsCurrent() const;
    /// Nothing happens when it isn't the current one any more.
    void GoToNextBehaviour(const std::string& parameter = "", bool isUserInteraction = false);

private:
    const std::vector<FtueStepBehaviourType> _types;
    const FtueStepBehaviour* _behaviour = nullptr; // of the authored steps, which live as long as the app
};

/// Base of behaviours that need no object of their own. A new one takes a class, as in `behaviours/`, and its line in
/// `FtuePresenter.cpp`. Its constructor may ask for services. It lives until the next one starts and what it waits for
/// has ended.
class FtueBehaviourBase : public IFtueBehaviour, public std::enable_shared_from_this<FtueBehaviourBase> {
protected:
    using IFtueBehaviour::IFtueBehaviour;
    /// Ask before something that needs the gateway, and do nothing at all when the answer is no: without a connection,
    /// of which the player is told, or when the tutorial has gone on meanwhile.
    Task<bool> VerifyInternetConnection();
};

/// Base of views that the tutorial makes from a template.
class FtueViewBehaviourBase : public Engine::Component, public IFtueBehaviour {
public:
    BOOST_DESCRIBE_CLASS(FtueViewBehaviourBase, (Engine::Component), (), (), ())

protected:
    using IFtueBehaviour::IFtueBehaviour;
    /// Takes the view away after so many seconds of game time.
    void StartDestroyingObject(double delay);
};

} // namespace Korvane::Client
