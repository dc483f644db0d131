#include "sandbox/rules/economy/Balances.h"
#include "common/tasks/Clock.h"
#include "model/resources/BalanceUpdater.h"
#include "sandbox/rules/Find.h"

namespace Korvane::Sandbox {

std::shared_ptr<PlayerResource> GetBalance(const Player& player, const std::string& resourceId) {
    Find(player.Data->Resources, resourceId, "Resource");
    auto balance = std::make_shared<PlayerResource>();
    if (const auto* known = player.Resources.Get(resourceId)) {
        *balance = *known;
    } else {
        balance->Id = AsGuid(player.Profile.Id.ToString() + resourceId);
        balance->CreatedAt = player.CreatedAt;
        balance->PlayerId = player.Profile.Id;
        balance->ResourceId = resourceId;
    }
    const ClientResourceCapResolver caps(player.Profile);
    return BalanceUpdater(player.Data->Resources, caps).Update(std::move(balance));
}

std::vector<std::shared_ptr<PlayerResource>> GetBalances(const Player& player) {
    std::vector<std::shared_ptr<PlayerResource>> balances;
    for (const auto& resource : player.Data->Resources.GetAll()) balances.push_back(GetBalance(player, resource->Id));
    return balances;
}

std::vector<std::shared_ptr<PlayerResource>> GetAffectedResources(const Player& player) {
    std::vector<std::shared_ptr<PlayerResource>> balances;
    for (const auto& id : player.AffectedResourceIds) balances.push_back(GetBalance(player, id));
    return balances;
}

void SetBalance(Player& player, const std::string& resourceId, std::int64_t amount) {
    auto balance = *GetBalance(player, resourceId);
    balance.Amount = amount;
    balance.ModifiedAt = DateTimeProvider::UtcNow(); // a full resource starts recharging now
    player.Resources[resourceId] = balance;
    if (!std::ranges::count(player.AffectedResourceIds, resourceId)) player.AffectedResourceIds.push_back(resourceId);
}

void Grant(Player& player, const std::string& resourceId, std::int64_t amount) {
    SetBalance(player, resourceId, GetBalance(player, resourceId)->Amount + amount);
}

void VerifyBalance(const Player& player, const std::string& resourceId, std::int64_t amount) {
    if (GetBalance(player, resourceId)->Amount < amount)
        throw RequestError(400, "NonSufficientResourcesException",
                           "Not enough " + player.Data->Resources.Get(resourceId)->Name + ".");
}

void Pay(Player& player, const std::string& resourceId, std::int64_t amount) {
    VerifyBalance(player, resourceId, amount);
    Grant(player, resourceId, -amount);
}

void Pay(Player& player, const CostTable& costs, int purchases) {
    const auto last = int(costs.Amounts.size()) - 1;
    if (purchases > last && !costs.AllowInfinitePurchases) throw Forbidden("That's enough for today.");
    Pay(player, costs.ResourceId, costs.Amounts.at(std::size_t(std::min(purchases, last))));
}

void PayUpTo(Player& player, const std::string& resourceId, std::int64_t amount) {
    Grant(player, resourceId, -std::min(amount, GetBalance(player, resourceId)->Amount));
}

} // namespace Korvane::Sandbox
