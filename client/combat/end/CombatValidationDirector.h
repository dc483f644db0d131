#pragma once
#include "client/combat/directors/ICombatDirector.h"

namespace Korvane::Client {
class CombatValidation;

/// Waits until a won battle is verified, and lets the player reconnect as often as it takes. The validation begins with
/// the director, while earlier ones still run.
class CombatValidationDirector : public ICombatDirector {
public:
    explicit CombatValidationDirector(std::shared_ptr<CombatValidation> combatValidation);
    Task<> ExecuteAsync() override;

private:
    /// False when the player wants another attempt.
    Task<bool> HandleValidationAsync();
    const std::shared_ptr<CombatValidation> _combatValidation;
};

} // namespace Korvane::Client
