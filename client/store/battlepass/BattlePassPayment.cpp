#include "client/store/battlepass/BattlePassPayment.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "common/checks/Checks.h"
#include "common/tasks/Waits.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/RewardClients.h"

namespace Korvane::Client {

Task<IProduct> BattlePassPayment::Resolve() {
    co_return co_await _payment.GetProductAsync(co_await _gateway.BattlePass().GetVantorProductIdAsync());
}

Task<Vantor::PurchaseStatus> BattlePassPayment::PurchaseBattlePass(Guid productId) {
    VerifyNotEmpty(productId, "Id");
    // The profile may be older than a pass that was delivered late. And the gateway grants the pass of its own month,
    // in which the game may not be yet, or no longer.
    if (co_await _gateway.BattlePass().OwnsBattlePassAsync()) {
        co_await _profile.UpdatePlayerProfileAsync();
        co_return Vantor::PurchaseStatus::Restored;
    }
    const auto status = co_await _payment.PurchaseProductAsync(productId);
    if (status == Vantor::PurchaseStatus::Succeeded &&
        !co_await TryAwait(_profile.UpdatePlayerProfileAsync(), "[BattlePassPayment] The profile could not be read")) {
        auto owner = _profile.Model().Player(); // or the pass would be offered again
        owner.BattlePassSeason = _profile.LocalTime().FirstOfMonth();
        _profile.Model().PlayerProfile.Set(std::make_shared<Model::PlayerProfile>(owner));
    }
    co_return status;
}

} // namespace Korvane::Client
