#pragma once
#include "client/foundation/Model.h"
#include "common/tasks/Task.h"
#include "model/map/Unlocking.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {
class IPlayerProfileService;

using Islands = std::vector<std::shared_ptr<const Island>>;

class IIslandService {
public:
    virtual ~IIslandService() = default;

    /// Reloads the islands. The previous list stays until then, and on failure.
    virtual Task<> UpdateAllIslandsAsync() = 0;
    /// Throws an InvalidOperationException for an unknown island.
    virtual std::shared_ptr<const Island> Get(const std::string& id) const = 0;
    virtual const Islands& GetAll() const = 0;
    virtual Islands GetCampaignIslands() const = 0;
    virtual Islands GetEventIslands() const = 0;

    virtual bool IsAvailable(const Island& island) const = 0;
    // ---- when the island is available. It must have an unlock requirement
    virtual UnlockDetails GetUnlockDetails(const Island& island) const = 0;
    std::optional<DateTime> GetStartDateTime(const Island& island) const { return GetUnlockDetails(island).StartTime; }
    std::optional<DateTime> GetEndDateTime(const Island& island) const { return GetUnlockDetails(island).EndTime; }
    UnlockStatus GetCurrentEventStatus(const Island& island) const { return GetUnlockDetails(island).CurrentStatus; }

    /// The current island; empty on the map overview.
    std::string CurrentIslandId;
};

class IslandService : public IIslandService, public Service {
public:
    IslandService(const Gateway::ApiGatewayClient& gateway, IPlayerProfileService& profile,
                  const UnlockRequirementsDispatcher& requirements)
        : _gateway(gateway), _profile(profile), _requirements(requirements) {}

    Task<> UpdateAllIslandsAsync() override;
    std::shared_ptr<const Island> Get(const std::string& id) const override;
    const Islands& GetAll() const override { return _islands; }
    Islands GetCampaignIslands() const override { return GetAll(IslandType::Regular); }
    Islands GetEventIslands() const override { return GetAll(IslandType::Event); }
    bool IsAvailable(const Island& island) const override { return GetRequirementsErrors(island).empty(); }
    std::vector<std::string> GetRequirementsErrors(const Island& island) const;
    UnlockDetails GetUnlockDetails(const Island& island) const override;

private:
    Islands GetAll(IslandType type) const;

    const Gateway::ApiGatewayClient& _gateway;
    IPlayerProfileService& _profile;
    const UnlockRequirementsDispatcher& _requirements;
    Islands _islands;
};

} // namespace Korvane::Client
