/*
 * Defines a director that announces a turn and the factory that creates one for each TurnStarted
 * event. What depends on the battle state is stored in constant fields at creation, while the
 * services and sub-directors are references and must outlive the director.
 */
#pragma once
#include "client/combat/CombatServices.h"
#include "client/combat/directors/CombatDirectorFactoryBase.h"

namespace Korvane::Client {
class CardSubDirector;
class MarkersSubDirector;
using Model::CombatantType;

/// Announces whose turn it is. No turn starts if the wave is already over.
class HybridTurnStartedDirector : public ICombatDirector {
public:
    HybridTurnStartedDirector(const CombatServices& services, CardSubDirector& cardSubDirector,
                              MarkersSubDirector& markersSubDirector, const Combat::CombatState& combatState);
    Task<> ExecuteAsync() override;

private:
    Task<> ShowBanner();

    const CombatServices& _services;
    CardSubDirector& _cardSubDirector;
    MarkersSubDirector& _markersSubDirector;
    const CombatantType _currentTeamType;
    // Also true when all players are dead. It blocks the start of the turn, not the banner or the
    // cards.
    const bool _isWaveCompleted;
};

class HybridTurnStartedDirectorFactory : public CombatDirectorFactoryBase {
public:
    HybridTurnStartedDirectorFactory(Combat::CombatManagerBase& combatManager, const CombatServices& services,
                                     CardSubDirector& cardSubDirector, MarkersSubDirector& markersSubDirector);
};

} // namespace Korvane::Client
