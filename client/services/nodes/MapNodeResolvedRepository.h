#pragma once
#include "client/foundation/Model.h"
#include "common/tasks/Task.h"
#include "model/Repositories.h"

namespace Korvane::Client {
class MapNodeService;
struct MapNodeModel;

/// Exposes the `MapNodeService`'s finished nodes as a repository for the game rules. Main thread only.
class MapNodeResolvedRepository : public IMapNodeResolvedRepository, public Service {
public:
    explicit MapNodeResolvedRepository(MapNodeService& nodes) : _nodes(nodes) {}

    using Record = std::shared_ptr<MapNodeResolved>;
    Record Get(const Guid& id) const override;
    Record Create(Record item) override { return Update(std::move(item)); }
    Record Update(Record item) override;
    using IRepository::Delete;
    void Delete(const Guid& id) override;
    /// Fails for an unknown id.
    Items GetRange(const std::vector<Guid>& ids) const override;
    Items CreateRange(const Items& items) override { return UpdateRange(items); }
    Items UpdateRange(const Items& items) override;
    using IRangeRepository::DeleteRange;
    void DeleteRange(const std::vector<Guid>& ids) override;
    /// The client has only one player, so only the node ids are matched.
    Items GetByCriteria(const MapNodeCriteria& criteria) const override;
    /// Not supported.
    Record SetFinished(const std::string& nodeId, const Guid& playerId, int rating) override;
    std::optional<DateTime> GetFinishedTime(const std::string& dungeonId, const Guid& playerId) const override;

    // ---- the asynchronous forms. The models have no lock, so these end at once, on the main thread.
    Task<Record> GetAsync(Guid id) const { co_return Get(id); }
    Task<Record> CreateAsync(Record item) { co_return Create(std::move(item)); }
    Task<Record> UpdateAsync(Record item) { co_return Update(std::move(item)); }
    Task<> DeleteAsync(Guid id) { co_return Delete(id); }
    Task<> DeleteAsync(Record item);
    Task<Items> GetRangeAsync(std::vector<Guid> ids) const { co_return GetRange(ids); }
    Task<Items> CreateRangeAsync(Items items) { co_return CreateRange(items); }
    Task<Items> UpdateRangeAsync(Items items) { co_return UpdateRange(items); }
    Task<> DeleteRangeAsync(std::vector<Guid> ids) { co_return DeleteRange(ids); }
    Task<> DeleteRangeAsync(Items items);
    Task<Items> GetByCriteriaAsync(MapNodeCriteria criteria) const;

private:
    std::shared_ptr<MapNodeModel> FindNodeByRecordId(const Guid& id) const;
    MapNodeService& _nodes;
};

} // namespace Korvane::Client
