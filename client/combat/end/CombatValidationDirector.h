#pragma once
#include "client/combat/directors/ICombatDirector.h"

namespace Korvane::Client {
class CombatValidation;

/// Waits until a won battle is validated, offering a reconnect after each connection failure. Validation starts when
/// the director is created, while earlier directors still run.
class CombatValidationDirector : public ICombatDirector {
public:
    explicit CombatValidationDirector(std::shared_ptr<CombatValidation> combatValidation);
    Task<> ExecuteAsync() override;

private:
    /// Returns false if the player wants to retry.
    Task<bool> HandleValidationAsync();
    const std::shared_ptr<CombatValidation> _combatValidation;
};

} // namespace Korvane::Client
