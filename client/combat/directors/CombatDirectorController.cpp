/*
 * Queues directors as the factories create them and plays them in order of arrival. A run moves
 * each director from the queue to `_current`, awaits it and then terminates it. Ending the battle
 * early takes `_current` away from the run, so whichever side empties that field makes the final
 * call.
 */
#include "client/combat/directors/CombatDirectorController.h"
#include "client/foundation/log/ILog.h"
#include <boost/core/demangle.hpp>

namespace Korvane::Client {

static std::string NameOf(const ICombatDirector& director) { return boost::core::demangle(typeid(director).name()); }

// A failing Terminate is logged, so the callers' loops go on to the next director.
static void TerminateDirector(ICombatDirector& director) {
    CatchAndLog(NameOf(director), [&] { director.Terminate(); });
}

CombatDirectorController::CombatDirectorController(Factories factories) : _factories(std::move(factories)) {
    for (const auto& factory : _factories)
        _subscriptions.push_back(
            factory->DirectorCreated.Subscribe([this](auto director) { QueueDirector(director); }));
}

CombatDirectorController::~CombatDirectorController() {
    for (const auto& factory : _factories) factory->Terminate(); // the app may end in the middle of an action
    EndCoroutines();
}

void CombatDirectorController::QueueDirector(std::shared_ptr<ICombatDirector> director) {
    Log::Instance().Info("Combat", "Director created: " + NameOf(*director));
    _queue.push_back(std::move(director));
}

Task<> CombatDirectorController::ExecuteAsync() {
    if (!_executeTask || _executeTask->done()) _executeTask = InternalExecuteAsync();
    return *_executeTask;
}

Task<> CombatDirectorController::InternalExecuteAsync() {
    while (!_queue.empty()) {
        _current = std::move(_queue.front());
        _queue.pop_front();
        try {
            co_await _current->ExecuteAsync();
        } catch (...) {
            LogFailure(NameOf(*_current), std::current_exception());
        }
        // Null if Terminate took the director during the wait; it isn't terminated a second time.
        if (const auto ended = std::exchange(_current, nullptr)) TerminateDirector(*ended);
    }
}

void CombatDirectorController::Terminate() {
    for (const auto& factory : _factories) factory->Terminate();
    _subscriptions.clear();
    // Ends the run before its director, so that the loop can't move on to the next one.
    EndCoroutines();
    if ((_interrupted = std::exchange(_current, nullptr))) {
        _interrupted->EndCoroutines();
        TerminateDirector(*_interrupted);
    }
    // These never ran, but still get their Terminate call.
    for (const auto& director : std::exchange(_queue, {})) TerminateDirector(*director);
}

} // namespace Korvane::Client
