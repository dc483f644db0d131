#include "model/resources/BalanceUpdater.h"
#include "common/checks/Checks.h"
#include "model/player/PlayerProfile.h"
#include <algorithm>

namespace Korvane::Model {

using std::chrono::hours, std::chrono::minutes;

std::int64_t ResourceCapResolverBase::GetCap(const Resource& resource, const Guid& playerId) const {
    return resource.DefaultCap <= 0 ? 0 : resource.DefaultCap + VerifyNotNull(GetPlayer(playerId), "player")->Level;
}

DateTime ResourceCapResolverBase::GetLastReset(const Resource& resource, const Guid& playerId, DateTime utcNow) const {
    const auto player = VerifyNotNull(GetPlayer(playerId), "player");
    const auto now = GetLocalTime(*player, utcNow);
    const auto start = [&] {
        switch (VerifyNotNull(resource.ResetRate, "ResetRate")) {
        case Periodicity::Monthly:
            return now.FirstOfMonth();
        case Periodicity::Daily:
            return now.Date();
        case Periodicity::Hourly:
            return now - now.TimeOfDay() % hours(1);
        }
        throw ArgumentOutOfRangeException("ResetRate");
    }();
    return (start - minutes(player->UtcOffset)).WithKind(DateTime::Kind::Utc);
}

std::shared_ptr<PlayerResource> BalanceUpdater::Update(std::shared_ptr<PlayerResource> playerResource,
                                                       DateTime now) const {
    auto& balance = *VerifyNotNull(playerResource, "playerResource");
    const auto resource = GetNonNull(_resourceRepository, balance.ResourceId);
    balance.CreatedAt = std::min(balance.CreatedAt, now);
    for (auto* changed : {&balance.ModifiedAt, &balance.LastRecharge})
        if (*changed > now) *changed = now;
    if (resource->ResetRate) Reset(*resource, balance, now);
    if (resource->RechargeRate > 0) Recharge(*resource, balance, now);
    return playerResource;
}

void BalanceUpdater::Reset(const Resource& resource, PlayerResource& balance, DateTime now) const {
    const auto reset = _capResolver.GetLastReset(resource, balance.PlayerId, now);
    if (reset <= balance.ModifiedAt.value_or(balance.CreatedAt)) return;
    balance.Amount = 0;
    balance.ModifiedAt = reset;
    balance.LastRecharge.reset();
}

void BalanceUpdater::Recharge(const Resource& resource, PlayerResource& balance, DateTime now) const {
    const auto cap = _capResolver.GetCap(resource, balance.PlayerId);
    if (cap > 0 && balance.Amount >= cap) {
        balance.LastRecharge.reset();
        return;
    }

    const auto last = LastRecharged(balance);
    const auto steps = std::chrono::floor<minutes>(now - last).count() / resource.RechargeRate;
    balance.LastRecharge = last + minutes(steps * resource.RechargeRate);
    balance.Amount += steps * resource.RechargeAmount;
    if (cap > 0) balance.Amount = std::min(balance.Amount, cap);
}

} // namespace Korvane::Model
