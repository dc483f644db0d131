#include "client/heroes/rewards/LostRewards.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/heroes/rewards/RewardsViewState.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/tutorial/FtueService.h"
#include "engine/device/Preferences.h"

namespace Korvane::Client {

using Balances = OrderedMap<std::string, std::int64_t>;

void LostRewards::Initialize() {
    _connectionLost = _messenger.Subscribe<ConnectionErrorMessage>([this](const auto&) { RememberBalances(); });
}

std::string LostRewards::BalancesKey() const {
    return "BalancesBeforeConnectionError." + _profile.Model().Player().Id.ToString();
}

/// Only where the next start leads to the hub again. What an earlier error hid may not have been closed yet.
void LostRewards::RememberBalances() const {
    if (!_tutorial.IsFtueDone() || !_uiService.GetById(UiId::MainScreen)) return;
    if (!Preferences::Text(BalancesKey()).empty()) return;
    Balances balances;
    for (const auto& resource : _resources.GetAll()) balances[resource.Blueprint->Id] = resource.Amount();
    Preferences::Set(BalancesKey(), ToJson(balances));
}

Task<> LostRewards::ShowAsync() {
    const auto balances = Preferences::Text(BalancesKey());
    if (balances.empty()) co_return;
    Balances before;
    try {
        before = FromJson<Balances>(balances);
    } catch (const FormatException&) {
        Preferences::Set(BalancesKey(), ""); // or no later loss would be remembered
        throw;
    }
    RewardsViewState state{.ShowChest = true};
    for (const auto& resource : _resources.GetAll()) {
        const auto* amount = before.Get(resource.Blueprint->Id);
        const auto gained = resource.Amount() - (amount ? *amount : 0);
        if (gained > 0 && !IsRechargeable(*resource.Blueprint))
            state.Rewards.push_back({resource.Blueprint->Id, int(gained)});
    }
    if (!state.Rewards.empty()) co_await _uiService.CreateAndShow(UiId::RewardsScreen, state).Closed();
    Preferences::Set(BalancesKey(), "");
}

} // namespace Korvane::Client
