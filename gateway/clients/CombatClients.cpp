/*
 * Sends battles of both modes to the gateway as POST requests and builds the local objects that
 * run a Hybrid battle. A battle passes through Start before it is fought and through Resolve
 * afterwards, as a recording. The Classic paths have a "classic" segment, while the Hybrid ones
 * have no mode segment.
 */
#include "gateway/clients/CombatClients.h"
#include "combat_engine/hybrid/CombatManager.h"
#include "combat_engine/recording/CombatResult.h"
#include "common/http/JsonClient.h"
#include "gateway/clients/Uri.h"

namespace Korvane::Gateway {
using namespace Combat;

CombatContext ClassicCombatClient::Start(const CombatContext& context) const {
    return _http.Post<CombatContext>("combat/classic/start", context);
}
CombatResult ClassicCombatClient::Resolve(const Classic::CombatRecording& recording) const {
    return _http.Post<CombatResult>("combat/classic/resolve", recording);
}

CombatContext HybridCombatClient::Start(const CombatContext& context) const {
    return _http.Post<CombatContext>("combat/start", context);
}
CombatResult HybridCombatClient::Resolve(const Hybrid::CombatRecording& recording) const {
    return _http.Post<CombatResult>("combat/resolve", recording);
}
MultiplayerStatus HybridCombatClient::GetMultiplayerStatus(const CombatEventContext& context) const {
    return _http.Post<MultiplayerStatus>("combat/multiplayer/status", context);
}
CombatResult HybridCombatClient::QuickCombat(const std::string& dungeonId, int numberOfTimes) const {
    // Counts below 2 send no query, so 1, 0 and -1 all make the same plain request, while 3
    // appends "?numberOfTimes=3".
    const auto query = numberOfTimes < 2 ? "" : Uri("?numberOfTimes={}", numberOfTimes);
    return _http.Post<CombatResult>(Uri("combat/quick/dungeon/{}", dungeonId) + query);
}

// The caller owns the new manager. The factories are held by reference, so they must outlive this
// client.
std::unique_ptr<Hybrid::CombatManager> HybridCombatClient::CreateCombatManager() const {
    return std::make_unique<Hybrid::CombatManager>(_stateFactory, _controllerFactory);
}
Hybrid::HandSizeCalculator HybridCombatClient::HandSizeCalculator() const {
    return _controllerFactory.HandSizeCalculator();
}

} // namespace Korvane::Gateway
