#include "client/services/resources/PlayerResourceService.h"
#include "client/foundation/time/IDateTimeService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "common/events/SignalBus.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/PlayerClients.h"
#include "gateway/clients/StoreClients.h"

namespace Korvane::Client {

Task<> PlayerResourceService::CacheAllAsync() {
    for (auto& balance : co_await _gateway.PlayerResources().GetPlayerResourcesAsync())
        _balances[balance->ResourceId] = balance;
}

Task<> PlayerResourceService::ReloadAsync(AnalyticsEventSource source) {
    auto balances = co_await _gateway.PlayerResources().GetPlayerResourcesAsync();
    std::erase_if(balances, [this](const auto& balance) {
        const auto known = Get(balance->ResourceId);
        return known && known->Amount == balance->Amount;
    });
    UpdateWithResults(balances, source);
}

std::shared_ptr<PlayerResource> PlayerResourceService::Get(const std::string& resourceId) const {
    const auto* balance = _balances.Get(resourceId);
    return balance ? *balance : nullptr;
}

std::vector<std::shared_ptr<PlayerResource>>
PlayerResourceService::GetRange(const std::vector<std::string>& resourceIds) const {
    std::vector<std::shared_ptr<PlayerResource>> balances;
    for (const auto& id : resourceIds) balances.push_back(Get(id));
    return balances;
}

std::vector<std::shared_ptr<PlayerResource>> PlayerResourceService::GetAll() const {
    std::vector<std::shared_ptr<PlayerResource>> all;
    for (const auto& [id, balance] : _balances) all.push_back(balance);
    return all;
}

void PlayerResourceService::UpdateWithResults(const std::vector<std::shared_ptr<PlayerResource>>& balances,
                                              AnalyticsEventSource source) {
    for (const auto& balance : balances) {
        const auto previous = std::exchange(_balances[balance->ResourceId], balance);
        CatchAndLog("a change of the player's resources",
                    [&] { _signalBus.Fire(PlayerResourceChangedSignal{balance, previous, source}); });
    }
}

std::shared_ptr<PlayerResource>
PlayerResourceService::UpdateRechargeablePlayerResource(const std::shared_ptr<PlayerResource>& balance) {
    const auto updated = _gateway.BalanceUpdater().Update(std::make_shared<PlayerResource>(*balance),
                                                          _profile.Model().Player(), _clock.CurrentUtcTime());
    if (updated->Amount == balance->Amount) {
        *balance = *updated; // its times may have changed
        return balance;
    }
    UpdateWithResults({updated}, AnalyticsEventSource::None);
    return updated;
}

} // namespace Korvane::Client
