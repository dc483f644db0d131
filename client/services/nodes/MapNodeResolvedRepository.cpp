#include "client/services/nodes/MapNodeResolvedRepository.h"
#include "client/services/nodes/MapNodeService.h"
#include "common/lists/Lists.h"

namespace Korvane::Client {

std::shared_ptr<MapNodeModel> MapNodeResolvedRepository::FindNodeByRecordId(const Guid& id) const {
    return FindOrNull(_nodes.GetAll(), [&](const auto& node) { return node->Resolved && node->Resolved->Id == id; });
}

std::shared_ptr<MapNodeResolved> MapNodeResolvedRepository::Get(const Guid& id) const {
    const auto node = FindNodeByRecordId(id);
    return node ? node->Resolved : nullptr;
}

std::shared_ptr<MapNodeResolved> MapNodeResolvedRepository::Update(Record item) {
    return _nodes.Get(item->MapNodeId)->Resolved = item;
}

void MapNodeResolvedRepository::Delete(const Guid& id) {
    const auto node = FindNodeByRecordId(id);
    if (!node) throw ItemNotFoundException(id.ToString());
    node->Resolved = nullptr;
}

auto MapNodeResolvedRepository::GetRange(const std::vector<Guid>& ids) const -> Items {
    Items items;
    for (const auto& id : ids) items.push_back(GetNonNull(*this, id));
    return items;
}

auto MapNodeResolvedRepository::UpdateRange(const Items& items) -> Items {
    for (const auto& item : items) Update(item);
    return items;
}

void MapNodeResolvedRepository::DeleteRange(const std::vector<Guid>& ids) {
    for (const auto& id : ids) Delete(id);
}

auto MapNodeResolvedRepository::GetByCriteria(const MapNodeCriteria& criteria) const -> Items {
    Items items;
    for (const auto& id : criteria.MapNodeIds)
        if (!id.empty())
            if (const auto resolved = _nodes.Get(id)->Resolved) items.push_back(resolved);
    return items;
}

std::shared_ptr<MapNodeResolved> MapNodeResolvedRepository::SetFinished(const std::string&, const Guid&, int) {
    throw NotSupportedException("Use MapNodeService.Resolve() instead");
}

std::optional<DateTime> MapNodeResolvedRepository::GetFinishedTime(const std::string& dungeonId, const Guid&) const {
    const auto resolved = _nodes.Get(dungeonId)->Resolved;
    return resolved ? std::optional(resolved->ModifiedAt.value_or(resolved->CreatedAt)) : std::nullopt;
}

Task<> MapNodeResolvedRepository::DeleteAsync(Record item) { co_return Delete(*item); }
Task<> MapNodeResolvedRepository::DeleteRangeAsync(Items items) { co_return DeleteRange(items); }

auto MapNodeResolvedRepository::GetByCriteriaAsync(MapNodeCriteria criteria) const -> Task<Items> {
    co_return GetByCriteria(criteria);
}

} // namespace Korvane::Client
