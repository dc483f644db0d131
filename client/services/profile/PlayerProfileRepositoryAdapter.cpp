#include "client/services/profile/PlayerProfileRepositoryAdapter.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "common/lists/Lists.h"

namespace Korvane::Client {

PlayerProfileRepositoryAdapter::PlayerProfileRepositoryAdapter(IPlayerProfileService& profile)
    : _profiles{std::make_shared<PlayerProfile>(profile.Model().Player())} {}

std::shared_ptr<PlayerProfile> PlayerProfileRepositoryAdapter::Get(const Guid& id) const {
    return FindOrNull(_profiles, id, &PlayerProfile::Id);
}

std::shared_ptr<PlayerProfile> PlayerProfileRepositoryAdapter::Create(Profile item) {
    return _profiles.emplace_back(std::move(item));
}

std::shared_ptr<PlayerProfile> PlayerProfileRepositoryAdapter::Update(Profile item) {
    const auto found = std::ranges::find(_profiles, item->Id, &PlayerProfile::Id);
    return found == _profiles.end() ? Create(std::move(item)) : *found = std::move(item);
}

void PlayerProfileRepositoryAdapter::Delete(const Guid& id) {
    std::erase_if(_profiles, [&](const auto& profile) { return profile->Id == id; });
}

std::vector<std::shared_ptr<PlayerProfile>>
PlayerProfileRepositoryAdapter::GetByCriteria(const PlayerProfileCriteria& criteria) const {
    auto found = _profiles;
    std::erase_if(found, [&](const auto& profile) { return profile->VantorId != criteria.VantorId; });
    return found;
}

std::vector<std::shared_ptr<PlayerProfile>> PlayerProfileRepositoryAdapter::GetRange(const std::vector<Guid>&) const {
    throw NotImplementedException("Ask for one profile at a time.");
}
void PlayerProfileRepositoryAdapter::BeginTransaction() { throw NotImplementedException("There are no transactions."); }

Task<> PlayerProfileRepositoryAdapter::DeleteAsync(Profile item) { co_return Delete(*item); }

Task<std::vector<std::shared_ptr<PlayerProfile>>>
PlayerProfileRepositoryAdapter::GetByCriteriaAsync(PlayerProfileCriteria) const {
    throw NotImplementedException("Use GetByCriteria.");
    co_return {};
}

} // namespace Korvane::Client
