#pragma once
#include "client/combat/directors/CombatDirectorFactoryBase.h"
#include <deque>

namespace Korvane::Client {

/// Runs the directors of a battle strictly one after another. Factories may queue them on the battle thread, but not
/// while the queue is running.
class CombatDirectorController : public CoroutineOwner {
public:
    using Factories = std::vector<std::shared_ptr<CombatDirectorFactoryBase>>;
    explicit CombatDirectorController(Factories factories);
    ~CombatDirectorController() override;

    void QueueDirector(std::shared_ptr<ICombatDirector> director);
    /// Completes when the queue is empty, including directors queued meanwhile. Concurrent calls share one run. If a
    /// director throws, the error is logged and the next one runs.
    Task<> ExecuteAsync();
    /// Cancels the current director, drops the queue and stops the factories.
    void Terminate();

private:
    Task<> InternalExecuteAsync();

    const Factories _factories;
    std::vector<Subscription> _subscriptions;
    std::deque<std::shared_ptr<ICombatDirector>> _queue;
    std::shared_ptr<ICombatDirector> _current;
    std::shared_ptr<ICombatDirector> _interrupted; // kept alive: it may have called Terminate itself
    std::optional<Task<>> _executeTask;
};

} // namespace Korvane::Client
