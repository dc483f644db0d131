#pragma once
#include "client/map/story/DungeonStoryDialog.h"
#include <set>

namespace Korvane::Client {
using namespace Common;
class MapNodeService;

/// Knows the conversation before a dungeon that the player has not finished. Each is held once in a run of the app.
class DungeonStoryDialogService {
public:
    explicit DungeonStoryDialogService(const MapNodeService& nodes) : _nodes(nodes) {}

    /// Throws an InvalidOperationException when the app brings none along.
    void LoadStoryDialogsFromFile();
    bool CheckIfAnyDialogMeetConditions(const std::string& mapNodeId) const { return Find(mapNodeId) != nullptr; }
    /// Throws an InvalidOperationException when there is none for the node.
    const DungeonStoryDialogInfo& LoadStoryDialogByMapNodeId(const std::string& mapNodeId) const;
    void FinishDungeonStoryDialog(const std::string& mapNodeId) { _finishedNodes.insert(mapNodeId); }

private:
    const DungeonStoryDialogInfo* Find(const std::string& mapNodeId) const;

    const MapNodeService& _nodes;
    std::shared_ptr<const DungeonStoryDialog> _dialogs;
    std::set<std::string> _finishedNodes;
};

} // namespace Korvane::Client
