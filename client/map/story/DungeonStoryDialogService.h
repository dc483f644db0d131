#pragma once
#include "client/map/story/DungeonStoryDialog.h"
#include <set>

namespace Korvane::Client {
using namespace Common;
class MapNodeService;

/// Finds the story dialog of a dungeon. It is told once per run of the app, and only while all the dungeons that share
/// it are unfinished.
class DungeonStoryDialogService {
public:
    explicit DungeonStoryDialogService(const MapNodeService& nodes) : _nodes(nodes) {}

    /// Throws an InvalidOperationException if the asset is missing.
    void LoadStoryDialogsFromFile();
    bool CheckIfAnyDialogMeetConditions(const std::string& mapNodeId) const { return Find(mapNodeId) != nullptr; }
    /// Throws an InvalidOperationException when there is none for the node.
    const DungeonStoryDialogInfo& LoadStoryDialogByMapNodeId(const std::string& mapNodeId) const;
    void FinishDungeonStoryDialog(const DungeonStoryDialogInfo& dialog) {
        _finishedNodes.insert(dialog.ConditionList.at(0).Value);
    }

private:
    const DungeonStoryDialogInfo* Find(const std::string& mapNodeId) const;

    const MapNodeService& _nodes;
    std::shared_ptr<const DungeonStoryDialog> _dialogs = std::make_shared<DungeonStoryDialog>();
    std::set<std::string> _finishedNodes; // the first dungeon of each story that was told
};

} // namespace Korvane::Client
