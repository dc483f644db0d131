#pragma once
#include "model/Records.h"

namespace Korvane::Model {

enum class IslandType { Regular, Event };
DESCRIBE_ENUM(IslandType, Regular, Event)
enum class MapNodeType { Dungeon, Chest, Gate };
DESCRIBE_ENUM(MapNodeType, Dungeon, Chest, Gate)

/// When something opens and closes.
struct UnlockRequirement {
    std::optional<std::string> DungeonPlayed; // id of a map node
    unsigned DungeonPlayedHoursDelay = 0;
    std::optional<DateTime> DateTimeMustHavePassed;
    std::optional<unsigned> ActiveHours;
    std::optional<std::string> EventId; // the associated event; not an unlock condition
};
BOOST_DESCRIBE_STRUCT(UnlockRequirement, (),
                      (DungeonPlayed, DungeonPlayedHoursDelay, DateTimeMustHavePassed, ActiveHours, EventId))

struct Island : RepositoryItemBase<std::string> {
    std::string Name, Description, AssetsId;
    IslandType Type{};
    std::vector<std::string> MapNodeIds; // the first one is where players enter
    std::optional<Model::UnlockRequirement> UnlockRequirement;
    std::optional<int> DailyLimit;
};
BOOST_DESCRIBE_STRUCT(Island, (RepositoryItemBase<std::string>),
                      (Name, Description, AssetsId, Type, MapNodeIds, UnlockRequirement, DailyLimit))

/// A node of an island's map. A dungeon's node has the dungeon's id.
struct MapNode : RepositoryItemBase<std::string> {
    MapNodeType Type{};
    std::string IslandId;
    std::vector<std::string> AdjacentMapNodeIds; // in both directions
    std::optional<int> DailyLimit;
};
BOOST_DESCRIBE_STRUCT(MapNode, (RepositoryItemBase<std::string>), (Type, IslandId, AdjacentMapNodeIds, DailyLimit))

/// A node that a player has finished.
struct MapNodeResolved : RepositoryItemBase<Guid> {
    Guid PlayerId;
    std::string MapNodeId;
    int Rating = 0; // stars, 0 to 3
};
BOOST_DESCRIBE_STRUCT(MapNodeResolved, (RepositoryItemBase<Guid>), (PlayerId, MapNodeId, Rating))

struct MapNodeCriteria {
    Guid PlayerId;
    std::vector<std::string> MapNodeIds; // empty ids match no node
};
BOOST_DESCRIBE_STRUCT(MapNodeCriteria, (), (PlayerId, MapNodeIds))

} // namespace Korvane::Model
