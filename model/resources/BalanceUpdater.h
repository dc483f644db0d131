#pragma once
#include "common/tasks/Clock.h"
#include "model/Repositories.h"
#include "model/resources/Resource.h"

namespace Korvane::Model {

class IResourceCapResolver {
public:
    virtual ~IResourceCapResolver() = default;
    /// How much the player can hold by recharging; 0 when there is no cap.
    virtual std::int64_t GetCap(const Resource& resource, const Guid& playerId) const = 0;
    /// The start of the player's current `ResetRate` period (month, day or hour), in UTC.
    virtual DateTime GetLastReset(const Resource& resource, const Guid& playerId, DateTime now) const = 0;
};

class ResourceCapResolverBase : public IResourceCapResolver {
public:
    std::int64_t GetCap(const Resource& resource, const Guid& playerId) const override;
    DateTime GetLastReset(const Resource& resource, const Guid& playerId, DateTime now) const override;

protected:
    virtual std::shared_ptr<const PlayerProfile> GetPlayer(const Guid& playerId) const = 0;
};

/// Resolves caps for a single given player.
class ClientResourceCapResolver : public ResourceCapResolverBase {
public:
    explicit ClientResourceCapResolver(const PlayerProfile& player) : _player(player) {}

protected:
    std::shared_ptr<const PlayerProfile> GetPlayer(const Guid&) const override {
        return {std::shared_ptr<void>(), &_player};
    }

private:
    const PlayerProfile& _player;
};

/// Applies periodic resets and recharging to balances.
class BalanceUpdater {
public:
    BalanceUpdater(const IReadOnlyResourceRepository& resourceRepository, const IResourceCapResolver& capResolver)
        : _resourceRepository(resourceRepository), _capResolver(capResolver) {}

    /// Updates the record in place and returns it. Its times in the future are of a clock that was ahead, and count as
    /// now; store the record, or they will do so again.
    std::shared_ptr<PlayerResource> Update(std::shared_ptr<PlayerResource> playerResource,
                                           DateTime now = DateTimeProvider::UtcNow()) const;

private:
    void Reset(const Resource& resource, PlayerResource& balance, DateTime now) const;
    void Recharge(const Resource& resource, PlayerResource& balance, DateTime now) const;

    const IReadOnlyResourceRepository& _resourceRepository;
    const IResourceCapResolver& _capResolver;
};

} // namespace Korvane::Model
