#include "client/services/profile/PlayerProfileService.h"
#include "client/foundation/time/IDateTimeService.h"
#include "client/services/profile/Leveling.h"
#include "common/tasks/ScopedFlag.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/ErrorHandlingHttpClient.h"
#include "gateway/clients/PlayerClients.h"

namespace Korvane::Client {

PlayerProfileService::PlayerProfileService(const Gateway::ApiGatewayClient& gateway,
                                           Gateway::ErrorHandlingHttpClient& httpClient, const IDateTimeService& clock)
    : _gateway(gateway), _httpClient(httpClient), _clock(clock) {}
PlayerProfileService::~PlayerProfileService() = default;

const Leveling& PlayerProfileService::Leveling() const {
    if (!_leveling) throw InvalidOperationException("The player's profile is not loaded yet.");
    return *_leveling;
}

// NOLINTNEXTLINE(*-reference-coroutine-parameters): services live as long as the app
Task<> PlayerProfileService::InitializeAsync(IResourceFacade& resources,
                                             std::shared_ptr<const PlayerLevelingConfig> config) {
    _leveling = std::make_unique<Client::Leveling>(_gateway.PlayerProfile(), resources, std::move(config));
    co_await UpdatePlayerProfileAsync();
}

Task<bool> PlayerProfileService::TryLevelUp() {
    if (_isLevelingUp) co_return false; // the hub can open during an auto battle
    const ScopedFlag levelingUp(_isLevelingUp);
    const int level = _model.Player().Level;
    co_await Leveling().LevelUp(_model);
    co_return _model.Player().Level > level;
}

Task<bool> PlayerProfileService::SelectName(std::string name) {
    for (int attempts = 2; attempts > 0; --attempts) {
        try {
            co_await _httpClient.RunSilently([&client = _gateway.PlayerProfile(), name] { client.SelectName(name); });
            co_return true;
        } catch (const ForbiddenException&) { // an expected result
            break;
        } catch (const std::exception&) { // the reply may be lost, and the gateway takes the same name twice
        }
    }
    co_return false;
}

Task<> PlayerProfileService::UpdatePlayerProfileAsync() {
    _model.PlayerProfile.Set(co_await _gateway.PlayerProfile().GetPlayerProfileAsync());
}

bool PlayerProfileService::OwnsBattlePass() const {
    return Model::OwnsBattlePass(_model.Player(), _clock.CurrentUtcTime());
}
DateTime PlayerProfileService::LocalTime() const { return GetLocalTime(_model.Player(), _clock.CurrentUtcTime()); }
DateTime PlayerProfileService::EndOfDay() const {
    const auto now = _clock.CurrentUtcTime();
    return now + std::chrono::days(1) - GetLocalTime(_model.Player(), now).TimeOfDay();
}

} // namespace Korvane::Client
