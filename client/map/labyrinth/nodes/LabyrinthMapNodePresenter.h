#pragma once
#include "client/map/labyrinth/UnlockedItems.h"
#include "client/map/labyrinth/nodes/ILabyrinthMapNodeView.h"
#include "common/events/Event.h"
#include "common/tasks/Task.h"

namespace Korvane::Client {
struct DungeonModel;
class DungeonService;
class DungeonStoryDialogService;
struct GlobalStateService;
class IResourceFacade;
class LabyrinthService;
class LootTableService;
struct MapNodeModel;
class MapNodeService;
class NodePlayableVerifierAdapter;

enum class MapNodeState { Locked, Active, ActiveWithAutoComplete };

/// Decides what a node shows and which dialog a tap on it opens.
class LabyrinthMapNodePresenter : public std::enable_shared_from_this<LabyrinthMapNodePresenter> {
public:
    static constexpr int MaxStarAmount = 3;

    LabyrinthMapNodePresenter(GlobalStateService& globalState, MapNodeService& mapNodes, DungeonService& dungeons,
                              DungeonStoryDialogService& stories, NodePlayableVerifierAdapter& playableVerifier,
                              LabyrinthService& labyrinth, LootTableService& lootTables, IResourceFacade& resources,
                              LabyrinthItemPersistentDataWrapper<LabyrinthNodesUnlocked>& nodesUnlocked);

    /// The view must call `Terminate` before it is destroyed.
    void Initialize(ILabyrinthMapNodeView& view, const std::string& mapNodeId, const std::string& islandId);
    void Terminate();

    /// Has the view show the best prize that can still be won here, if any.
    void VerifyNodeReward();
    Task<> OnNodeClick();
    void GoToCombat(const std::string& dungeonId);
    /// Remembers that the player has seen the node open.
    void RecordUnlock();
    bool HasPlaysLeft() const;

private:
    /// Null for a gate, a chest, or a node whose dungeon is missing.
    std::shared_ptr<DungeonModel> FindDungeon() const;
    MapNodeState GetMapNodeState() const;
    void VerifyAvailability();
    void SetView();
    bool AcceptsTaps() const;

    GlobalStateService& _globalStateService;
    MapNodeService& _mapNodeService;
    DungeonService& _dungeonService;
    DungeonStoryDialogService& _dungeonStoryDialogService;
    NodePlayableVerifierAdapter& _playableVerifier;
    LabyrinthService& _labyrinthService;
    LootTableService& _lootTableService;
    IResourceFacade& _resourceFacade;
    LabyrinthItemPersistentDataWrapper<LabyrinthNodesUnlocked>& _labyrinthNodesUnlocked;

    ILabyrinthMapNodeView* _view = nullptr;
    std::string _mapNodeId, _islandId;
    std::shared_ptr<MapNodeModel> _mapNode;
    MapNodeState _currentState = MapNodeState::Locked;
    int _rating = ILabyrinthMapNodeView::LockedRating;
    std::vector<Common::Subscription> _subscriptions;
};

} // namespace Korvane::Client
