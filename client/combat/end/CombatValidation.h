#pragma once
#include "client/combat/CombatServices.h"
#include "common/tasks/Task.h"
#include "gateway/ErrorHandlingHttpClient.h"

namespace Korvane::Combat {
struct CombatResult;
}

namespace Korvane::Client {
using namespace Common;

/// Has the gateway repeat a won battle, and keeps what that has brought: the player's balances and the place on the
/// map. It does so whatever becomes of the battle's scene, and no failed request opens the dialog of lost connections
/// as long as it lives.
class CombatValidation : public std::enable_shared_from_this<CombatValidation> {
public:
    /// `resolve` blocks and is called on a worker; `recording` is for the log.
    CombatValidation(const CombatServices& services, std::string dungeonId,
                     std::function<Combat::CombatResult()> resolve, std::string recording)
        : Recording(std::move(recording)), _services(services), _quiet(services.HttpClient),
          _dungeonId(std::move(dungeonId)), _resolve(std::move(resolve)) {}

    /// What was fought, as JSON. Nobody can use it to claim the battle.
    const std::string Recording;

    /// Goes on at the step that has failed: what the gateway has accepted is not sent again.
    void Start() { _validationTask = ValidateCombatAsync(); }
    /// The last attempt. Begins the first one if need be.
    Task<> ValidationTask();
    /// Hands the result, if there is one, to the screens that follow. Only while they still belong to this battle.
    void ShowResult() const;

private:
    Task<> ValidateCombatAsync();

    const CombatServices& _services;
    const Gateway::TemporaryErrorHandlingHttpClientSignalDisabler _quiet;
    const std::string _dungeonId;
    const std::function<Combat::CombatResult()> _resolve;
    std::optional<Task<>> _validationTask;
    std::shared_ptr<const Combat::CombatResult> _result;
    bool _isApplied = false;
};

/// For the battles of either mode: `client` is the one that has started the battle.
template <class Client, class CombatAction>
std::shared_ptr<CombatValidation> CreateValidation(const CombatServices& services, std::string dungeonId,
                                                   const Client& client, std::vector<CombatAction> actions,
                                                   std::string signature);

} // namespace Korvane::Client
