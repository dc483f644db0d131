#pragma once
#include "client/foundation/Model.h"
#include "common/tasks/Task.h"
#include "model/Repositories.h"

namespace Korvane::Client {
class IPlayerProfileService;

/// An in-memory profile repository for the game rules, seeded with the signed-in player. Main thread only.
class PlayerProfileRepositoryAdapter : public IPlayerProfileRepository, public Service {
public:
    explicit PlayerProfileRepositoryAdapter(IPlayerProfileService& profile);

    using Profile = std::shared_ptr<PlayerProfile>;
    Profile Get(const Guid& id) const override;
    Profile Create(Profile item) override;
    Profile Update(Profile item) override;
    using IRepository::Delete;
    void Delete(const Guid& id) override;
    std::vector<Profile> GetByCriteria(const PlayerProfileCriteria& criteria) const override;

    // ---- the asynchronous forms. Nothing here waits or is locked, so they end at once, on the main thread.
    Task<Profile> GetAsync(Guid id) const { co_return Get(id); }
    Task<Profile> CreateAsync(Profile item) { co_return Create(std::move(item)); }
    Task<Profile> UpdateAsync(Profile item) { co_return Update(std::move(item)); }
    Task<> DeleteAsync(Guid id) { co_return Delete(id); }
    Task<> DeleteAsync(Profile item);

    // ---- not supported
    std::vector<Profile> GetRange(const std::vector<Guid>& ids) const override;
    void BeginTransaction() override;
    Task<std::vector<Profile>> GetRangeAsync(std::vector<Guid> ids) const { co_return GetRange(ids); }
    Task<std::vector<Profile>> GetByCriteriaAsync(PlayerProfileCriteria criteria) const;
    Task<> BeginTransactionAsync() { co_return BeginTransaction(); }

private:
    std::vector<Profile> _profiles;
};

} // namespace Korvane::Client
