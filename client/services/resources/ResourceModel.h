#pragma once
#include "client/foundation/Model.h"
#include "common/numbers/DateTime.h"
#include "model/resources/Resource.h"

namespace Korvane::Client {

/// A snapshot of a resource's definition and the player's balance.
class ResourceModel {
public:
    ResourceModel(std::shared_ptr<const Resource> blueprint, std::shared_ptr<Model::PlayerResource> balance,
                  std::int64_t cap)
        : Blueprint(std::move(blueprint)), Cap(cap) {
        SetPlayerResource(std::move(balance));
    }

    std::shared_ptr<const Resource> Blueprint;
    std::int64_t Cap;                          // 0 when there is none
    std::optional<TimeSpan> TimeUntilRecharge; // set by the view from the recharger's signal

    /// Null when the player has never had any.
    const std::shared_ptr<Model::PlayerResource>& PlayerResource() const { return _balance; }
    void SetPlayerResource(std::shared_ptr<Model::PlayerResource> balance);
    std::int64_t Amount() const { return _amount; }
    void SetAmount(std::int64_t amount);
    /// The difference made by the last change of the amount.
    std::int64_t AmountChangedDiff() const { return _difference; }

private:
    std::shared_ptr<Model::PlayerResource> _balance;
    std::int64_t _amount = 0, _difference = 0;
};

// ---- kinds of resources

bool HasCap(const Resource& resource);
bool IsRechargeable(const Resource& resource);
bool IsHeroToken(const Resource& resource);
bool IsAscensionToken(const Resource& resource);
bool IsCurrency(const Resource& resource);
/// Neither a currency nor a hero's token.
bool IsItem(const Resource& resource);
bool IsExperience(const Resource& resource);
/// True without a cap, too.
bool IsCapped(const ResourceModel& resource);

/// "12" or, with a cap, "12/57".
std::string GetAmountPresentation(const ResourceModel& resource);
/// For a resource that recharges.
std::int64_t TimeInMinutesUntilCapReached(const ResourceModel& resource);

} // namespace Korvane::Client
