#pragma once
#include "client/combat/CombatServices.h"
#include "client/combat/directors/CombatDirectorFactoryBase.h"

namespace Korvane::Client {
class CombatValidation;

/// The battle is over; the screen hides its controls.
struct HybridCombatEndedSignal {};

/// Shows how the battle has ended, and goes back to the map.
class CombatEndedDirector : public ICombatDirector {
public:
    /// No rating means a defeat.
    CombatEndedDirector(const CombatServices& services, std::optional<int> combatRating)
        : _services(services), _combatRating(combatRating) {}
    Task<> ExecuteAsync() override;

protected:
    const CombatServices& _services;

private:
    Task<> RunVictoryFlow(int rating);
    Task<> ShowRewards();
    Task<> ShowDefeatScreen();
    const std::optional<int> _combatRating;
};

/// The same in a battle with cards, which doesn't wait for it.
class HybridCombatEndedDirector : public CombatEndedDirector {
public:
    using CombatEndedDirector::CombatEndedDirector;
    Task<> ExecuteAsync() override;
};

/// Ends a battle: a won one is verified first. `TDirector` is that of the mode.
template <class TDirector> class CombatEndedDirectorFactory : public CombatDirectorFactoryBase {
public:
    using ValidationFactory = std::function<std::shared_ptr<CombatValidation>(const Combat::CombatState&)>;
    CombatEndedDirectorFactory(Combat::CombatManagerBase& combatManager, const CombatServices& services,
                               ValidationFactory createValidation);
    void Terminate() override;

private:
    void End(const Combat::CombatState& combatState);
    const CombatServices& _services;
    std::shared_ptr<ICombatDirector> _ended; // it may go on when the queue is through with it
};

} // namespace Korvane::Client
