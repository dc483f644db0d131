#pragma once
#include "client/combat/CombatServices.h"
#include "client/combat/directors/CombatDirectorFactoryBase.h"
#include "client/combat/hud/end/DefeatScreen.h"
#include "combat_engine/classic/CombatAction.h"
#include "combat_engine/hybrid/CombatAction.h"

namespace Korvane::Client {
class CombatValidation;

/// The battle is over; the screen hides its controls.
struct HybridCombatEndedSignal {};

/// Shows the battle's outcome and returns to the map.
class CombatEndedDirector : public ICombatDirector {
public:
    using CombatAction = Combat::Classic::CombatAction;

    /// No rating means a defeat. `resetsSpeed` sets the combat clock to normal speed.
    CombatEndedDirector(const CombatServices& services, std::optional<int> combatRating, DefeatReason defeatReason = {},
                        bool resetsSpeed = false)
        : _services(services), _combatRating(combatRating), _defeatReason(std::move(defeatReason)),
          _resetsSpeed(resetsSpeed) {}
    Task<> ExecuteAsync() override;

protected:
    const CombatServices& _services;

private:
    Task<> RunVictoryFlow(int rating);
    Task<> ShowRewards();
    Task<> ShowDefeatScreen();
    const std::optional<int> _combatRating;
    const DefeatReason _defeatReason;
    const bool _resetsSpeed;
};

/// The Hybrid variant: it starts the end screens without blocking the director queue.
class HybridCombatEndedDirector : public CombatEndedDirector {
public:
    using CombatAction = Combat::Hybrid::CombatAction;

    using CombatEndedDirector::CombatEndedDirector;
    Task<> ExecuteAsync() override;
};

/// Creates the directors that end a battle; a victory is validated first. `TDirector` is the mode's ended director.
template <class TDirector> class CombatEndedDirectorFactory : public CombatDirectorFactoryBase {
public:
    using ValidationFactory = std::function<std::shared_ptr<CombatValidation>(const Combat::CombatState&)>;
    CombatEndedDirectorFactory(Combat::CombatManagerBase& combatManager, const CombatServices& services,
                               ValidationFactory createValidation);
    void Terminate() override;

private:
    void CreateEndedDirector(const Combat::CombatState& combatState, DefeatReason defeatReason = {});
    const CombatServices& _services;
    std::shared_ptr<ICombatDirector> _endedDirector; // may keep running after it has left the queue
};

} // namespace Korvane::Client
