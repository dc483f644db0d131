#include "client/heroes/profile/PlayerProfileService.h"
#include "client/heroes/profile/Leveling.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/ErrorHandlingHttpClient.h"
#include "gateway/clients/PlayerClients.h"

namespace Korvane::Client {

PlayerProfileService::PlayerProfileService(const Gateway::ApiGatewayClient& gateway,
                                           Gateway::ErrorHandlingHttpClient& httpClient)
    : _gateway(gateway), _httpClient(httpClient) {}
PlayerProfileService::~PlayerProfileService() = default;

const Leveling& PlayerProfileService::Leveling() const {
    if (!_leveling) throw InvalidOperationException("The player's profile is not loaded yet.");
    return *_leveling;
}

Task<> PlayerProfileService::InitializeAsync(IResourceFacade& resources,
                                             std::shared_ptr<const PlayerLevelingConfig> config) {
    _leveling = std::make_unique<Client::Leveling>(_gateway.PlayerProfile(), resources, std::move(config));
    co_await UpdatePlayerProfileAsync();
}

Task<bool> PlayerProfileService::TryLevelUp() {
    const int level = _model.PlayerProfile.Value()->Level;
    co_await Leveling().LevelUp(_model);
    co_return _model.PlayerProfile.Value()->Level > level;
}

Task<bool> PlayerProfileService::SelectName(std::string name) {
    // A refused name is an answer to the player and no reason to end the session.
    const Gateway::TemporaryErrorHandlingHttpClientSignalDisabler handled(_httpClient);
    try {
        co_await _gateway.PlayerProfile().SelectNameAsync(name);
        co_return true;
    } catch (const std::exception&) {
        co_return false;
    }
}

Task<> PlayerProfileService::UpdatePlayerProfileAsync() {
    _model.PlayerProfile.Set(co_await _gateway.PlayerProfile().GetPlayerProfileAsync());
}

bool PlayerProfileService::OwnsBattlePass() const { return Model::OwnsBattlePass(*_model.PlayerProfile.Value()); }

} // namespace Korvane::Client
