#pragma once
#include "model/Repositories.h"

namespace Korvane::Client {
using namespace Model;
class MapNodeService;
struct MapNodeModel;

/// Exposes the `MapNodeService`'s finished nodes as a repository for the game rules. Main thread only.
class MapNodeResolvedRepository : public IMapNodeResolvedRepository {
public:
    explicit MapNodeResolvedRepository(MapNodeService& nodes) : _nodes(nodes) {}

    using Record = std::shared_ptr<MapNodeResolved>;
    Record Get(const Guid& id) const override;
    Record Create(Record item) override { return Update(std::move(item)); }
    Record Update(Record item) override;
    void Delete(const Guid& id) override;
    /// Fails for an unknown id.
    Items GetRange(const std::vector<Guid>& ids) const override;
    Items CreateRange(const Items& items) override { return UpdateRange(items); }
    Items UpdateRange(const Items& items) override;
    void DeleteRange(const std::vector<Guid>& ids) override;
    /// The client has only one player, so only the node ids are matched.
    Items GetByCriteria(const MapNodeCriteria& criteria) const override;
    /// Not supported.
    Record SetFinished(const std::string& nodeId, const Guid& playerId, int rating) override;
    std::optional<DateTime> GetFinishedTime(const std::string& dungeonId, const Guid& playerId) const override;

private:
    std::shared_ptr<MapNodeModel> FindNodeByRecordId(const Guid& id) const;
    MapNodeService& _nodes;
};

} // namespace Korvane::Client
