#include "client/combat/end/CombatValidation.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/services/resources/IResourceFacade.h"
#include "combat_engine/recording/CombatRecording.h"
#include "combat_engine/recording/CombatResult.h"
#include "common/json/Json.h"
#include "gateway/ErrorHandlingHttpClient.h"
#include "gateway/clients/CombatClients.h"

namespace Korvane::Client {

Task<> CombatValidation::ValidationTask() {
    if (!_validationTask) Start();
    return *_validationTask;
}

Task<> CombatValidation::ValidateCombatAsync() {
    if (!_result) {
        auto result = co_await _services.HttpClient.RunSilently(_resolve);
        if (result.DungeonId != _dungeonId) throw FormatException("The response is not this battle's result.");
        _result = std::make_shared<Combat::CombatResult>(std::move(result));
    }
    if (!_isApplied) {
        _services.ResourceFacade.UpdateWithResults(_result->Loot.AffectedResources,
                                                   AnalyticsEventSource::LevelComplete);
        _isApplied = true;
    }
    if (_services.MapNodeService.Find(_dungeonId)) // not every dungeon lies on the map
        co_await _services.MapNodeService.ResolveDungeon(_dungeonId);
}

void CombatValidation::PublishResult() const { _services.GlobalState.CombatResultState.Update(_result); }

template <class Client, class CombatAction>
std::shared_ptr<CombatValidation> CreateValidation(const CombatServices& services, std::string dungeonId,
                                                   const Client& client, std::vector<CombatAction> actions,
                                                   std::string signature) {
    Combat::CombatRecordingOf<CombatAction> recording{.Actions = std::move(actions)};
    auto text = std::is_same_v<Client, Gateway::HybridCombatClient> ? ToJson(recording) : std::string();
    recording.Signature = std::move(signature);
    const auto resolve = [&client, recording = std::move(recording)] { return client.Resolve(recording); };
    return std::make_shared<CombatValidation>(services, std::move(dungeonId), resolve, std::move(text));
}

template std::shared_ptr<CombatValidation> CreateValidation(const CombatServices&, std::string,
                                                            const Gateway::HybridCombatClient&,
                                                            std::vector<Combat::Hybrid::CombatAction>, std::string);
template std::shared_ptr<CombatValidation> CreateValidation(const CombatServices&, std::string,
                                                            const Gateway::ClassicCombatClient&,
                                                            std::vector<Combat::Classic::CombatAction>, std::string);

} // namespace Korvane::Client
