#pragma once
#include "client/combat/directors/CombatDirectorFactoryBase.h"
#include <deque>

namespace Korvane::Client {

/// Runs the directors of a battle strictly one after another. Factories may queue them on the thread that plays the
/// battle, as long as nobody runs the queue meanwhile.
class CombatDirectorController : public CoroutineOwner {
public:
    using Factories = std::vector<std::shared_ptr<CombatDirectorFactoryBase>>;
    explicit CombatDirectorController(Factories factories);
    ~CombatDirectorController() override;

    void QueueDirector(std::shared_ptr<ICombatDirector> director);
    /// Ends when the queue is empty, with all that was queued meanwhile. Several calls share one run. A director that
    /// fails is logged, and the next one follows.
    Task<> ExecuteAsync();
    /// Nothing runs any more, and nothing new comes.
    void Terminate();

private:
    Task<> InternalExecuteAsync();

    const Factories _factories;
    std::vector<Subscription> _created;
    std::deque<std::shared_ptr<ICombatDirector>> _queue;
    std::shared_ptr<ICombatDirector> _current;
    std::shared_ptr<ICombatDirector> _last; // the one that was interrupted: it may be on its way out of here
    std::optional<Task<>> _executeTask;
};

} // namespace Korvane::Client
