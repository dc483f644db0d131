#pragma once
#include "client/combat/CombatServices.h"
#include "common/tasks/Task.h"

namespace Korvane::Combat {
struct CombatResult;
}

namespace Korvane::Client {
using namespace Common;

/// Has the gateway replay a won battle, then applies the new balances and map progress. It continues even if the battle
/// scene is unloaded. Its failed requests don't open the connection error dialog.
class CombatValidation : public std::enable_shared_from_this<CombatValidation> {
public:
    /// `resolve` blocks and is called on a worker; `recording` is for the log.
    CombatValidation(const CombatServices& services, std::string dungeonId,
                     std::function<Combat::CombatResult()> resolve, std::string recording)
        : Recording(std::move(recording)), _services(services), _dungeonId(std::move(dungeonId)),
          _resolve(std::move(resolve)) {}

    /// The actions of a Hybrid battle as JSON. It has no signature, so it can't be used to claim the battle.
    const std::string Recording;

    /// Starts an attempt, resuming at the step that failed: a request that was accepted is not sent again.
    void Start() { _validationTask = ValidateCombatAsync(); }
    /// The latest attempt. Starts the first one if there is none.
    Task<> ValidationTask();
    /// Whether the gateway has accepted the battle. A later step may still have failed.
    bool IsAccepted() const { return _result != nullptr; }
    /// Stores the result in the global state for the end screens. Call it only while this battle is current.
    void PublishResult() const;

private:
    Task<> ValidateCombatAsync();

    const CombatServices& _services;
    const std::string _dungeonId;
    const std::function<Combat::CombatResult()> _resolve;
    std::optional<Task<>> _validationTask;
    std::shared_ptr<const Combat::CombatResult> _result;
    bool _isApplied = false;
};

/// Works for both battle modes. `client` is the one that started the battle.
template <class Client, class CombatAction>
std::shared_ptr<CombatValidation> CreateValidation(const CombatServices& services, std::string dungeonId,
                                                   const Client& client, std::vector<CombatAction> actions,
                                                   std::string signature);

} // namespace Korvane::Client
