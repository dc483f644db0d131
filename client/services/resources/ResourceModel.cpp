#include "client/services/resources/ResourceModel.h"
#include "client/foundation/text/Presentation.h"
#include <cmath>

namespace Korvane::Client {

void ResourceModel::SetPlayerResource(std::shared_ptr<Model::PlayerResource> balance) {
    _balance = std::move(balance);
    SetAmount(_balance ? _balance->Amount : 0);
}

void ResourceModel::SetAmount(std::int64_t amount) { _difference = amount - std::exchange(_amount, amount); }

bool HasCap(const Resource& resource) { return resource.DefaultCap > 0; }
bool IsRechargeable(const Resource& resource) { return resource.RechargeRate > 0; }
bool IsHeroToken(const Resource& resource) { return resource.Id.starts_with("token"); }
bool IsAscensionToken(const Resource& resource) { return resource.Id.starts_with("ascension"); }
bool IsCurrency(const Resource& resource) {
    return resource.Id == ResourceIds::SoftCurrency || resource.Id == ResourceIds::HardCurrency;
}
bool IsItem(const Resource& resource) { return !IsHeroToken(resource) && !IsCurrency(resource); }
bool IsExperience(const Resource& resource) { return resource.Id == ResourceIds::PlayerExperience; }
bool IsCapped(const ResourceModel& resource) {
    return !HasCap(*resource.Blueprint) || resource.Amount() >= resource.Cap;
}

std::string GetAmountPresentation(const ResourceModel& resource) {
    const auto amount = ToPresentation(resource.Amount());
    return HasCap(*resource.Blueprint) ? amount + "/" + ToPresentation(resource.Cap) : amount;
}

std::int64_t TimeInMinutesUntilCapReached(const ResourceModel& resource) {
    // A resource that never recharges would give an infinite time.
    if (resource.Blueprint->RechargeAmount <= 0) return 0;
    const double steps = double(resource.Cap - resource.Amount()) / double(resource.Blueprint->RechargeAmount);
    return std::int64_t(std::ceil(steps * double(resource.Blueprint->RechargeRate)));
}

} // namespace Korvane::Client
