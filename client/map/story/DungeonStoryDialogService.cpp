#include "client/map/story/DungeonStoryDialogService.h"
#include "client/map/nodes/MapNodeService.h"
#include "engine/assets/Resources.h"

namespace Korvane::Client {

void DungeonStoryDialogService::LoadStoryDialogsFromFile() {
    _dialogs = Engine::Resources::Load<const DungeonStoryDialog>("StoryDialog/StoryDialogs");
    if (!_dialogs) throw InvalidOperationException("The story dialogs are missing.");
}

const DungeonStoryDialogInfo* DungeonStoryDialogService::Find(const std::string& mapNodeId) const {
    const auto node = _nodes.Find(mapNodeId);
    if (!node || node->Resolved || _finishedNodes.contains(mapNodeId)) return nullptr;
    for (const auto& dialog : _dialogs->DungeonStoryDialogs)
        if (std::ranges::find(dialog.ConditionList, mapNodeId, &StoryDialogCondition::Value) !=
            dialog.ConditionList.end())
            return &dialog;
    return nullptr;
}

const DungeonStoryDialogInfo&
DungeonStoryDialogService::LoadStoryDialogByMapNodeId(const std::string& mapNodeId) const {
    if (const auto* dialog = Find(mapNodeId)) return *dialog;
    throw InvalidOperationException("There is no story dialog for \"" + mapNodeId + "\".");
}

} // namespace Korvane::Client
