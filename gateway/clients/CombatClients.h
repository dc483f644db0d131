#pragma once
#include "combat_engine/classic/CombatAction.h"
#include "combat_engine/hybrid/CombatAction.h"
#include "gateway/clients/LeaderboardClients.h"

namespace Korvane::Combat {
class CombatStateFactory;
struct CombatResult;
} // namespace Korvane::Combat
namespace Korvane::Combat::Hybrid {
class CombatControllerFactory;
class CombatManager;
class HandSizeCalculator;
} // namespace Korvane::Combat::Hybrid

namespace Korvane::Gateway {

/// Starts and resolves Classic battles, the mode without cards.
class ClassicCombatClient : GatewayClient {
public:
    using GatewayClient::GatewayClient;

    /// Returns the context as completed by the gateway, including the signature that a valid battle needs.
    Combat::CombatContext Start(const Combat::CombatContext& context) const;
    /// The gateway replays the battle and grants its rewards.
    Combat::CombatResult Resolve(const Combat::Classic::CombatRecording& recording) const;

    ASYNC_FORMS(Start, Resolve)
};

/// Creates, starts and resolves Hybrid battles, the mode with cards.
class HybridCombatClient : GatewayClient {
public:
    HybridCombatClient(IHttpClient& httpClient, Combat::CombatStateFactory& stateFactory,
                       const Combat::Hybrid::CombatControllerFactory& controllerFactory)
        : GatewayClient(httpClient), Leaderboards(httpClient), _stateFactory(stateFactory),
          _controllerFactory(controllerFactory) {}

    Combat::CombatContext Start(const Combat::CombatContext& context) const;
    Combat::CombatResult Resolve(const Combat::Hybrid::CombatRecording& recording) const;
    Combat::MultiplayerStatus GetMultiplayerStatus(const Combat::CombatEventContext& context) const;
    /// Wins a dungeon again without a battle, `numberOfTimes` times.
    Combat::CombatResult QuickCombat(const std::string& dungeonId, int numberOfTimes) const;

    ASYNC_FORMS(Start, Resolve, GetMultiplayerStatus, QuickCombat)

    const MultiplayerLeaderboardsClient Leaderboards;

    /// Creates the manager of one battle. The first use of its settings loads game data.
    std::unique_ptr<Combat::Hybrid::CombatManager> CreateCombatManager() const;
    Combat::Hybrid::HandSizeCalculator HandSizeCalculator() const;

private:
    Combat::CombatStateFactory& _stateFactory;
    const Combat::Hybrid::CombatControllerFactory& _controllerFactory;
};

} // namespace Korvane::Gateway
