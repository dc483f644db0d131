#pragma once
#include "model/Repositories.h"

namespace Korvane::Client {
using namespace Model;
class IPlayerProfileService;

/// An in-memory profile repository for the game rules, seeded with the signed-in player. Main thread only.
class PlayerProfileRepositoryAdapter : public IPlayerProfileRepository {
public:
    explicit PlayerProfileRepositoryAdapter(IPlayerProfileService& profile);

    using Profile = std::shared_ptr<PlayerProfile>;
    Profile Get(const Guid& id) const override;
    Profile Create(Profile item) override;
    Profile Update(Profile item) override;
    void Delete(const Guid& id) override;
    std::vector<Profile> GetByCriteria(const PlayerProfileCriteria& criteria) const override;

    // ---- not supported
    std::vector<Profile> GetRange(const std::vector<Guid>& ids) const override;
    void BeginTransaction() override;

private:
    std::vector<Profile> _profiles;
};

} // namespace Korvane::Client
