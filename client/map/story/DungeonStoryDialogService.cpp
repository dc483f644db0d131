/*
 * Looks up the first dialog in file order that lists a map node and whose listed nodes all exist
 * and are unresolved. Stories already told are remembered by their first node only.
 */
#include "client/map/story/DungeonStoryDialogService.h"
#include "client/services/nodes/MapNodeService.h"
#include "engine/assets/Resources.h"

namespace Korvane::Client {

void DungeonStoryDialogService::LoadStoryDialogsFromFile() {
    _dialogs = Engine::Resources::Load<const DungeonStoryDialog>("StoryDialog/StoryDialogs");
    if (!_dialogs) throw InvalidOperationException("The story dialogs are missing.");
}

const DungeonStoryDialogInfo* DungeonStoryDialogService::Find(const std::string& mapNodeId) const {
    if (_finishedNodes.contains(mapNodeId)) return nullptr;
    const auto holds = [this](const StoryDialogCondition& condition) {
        const auto node = _nodes.Find(condition.Value);
        return node && !node->Resolved;
    };
    for (const auto& dialog : _dialogs->DungeonStoryDialogs) {
        const auto& conditions = dialog.ConditionList;
        // The count goes first, as `front()` needs a list that is not empty. For a dialog with
        // nodes A and B, finishing stores A, so the second test also blocks it when B is asked
        // for.
        if (std::ranges::count(conditions, mapNodeId, &StoryDialogCondition::Value) &&
            !_finishedNodes.contains(conditions.front().Value) && std::ranges::all_of(conditions, holds))
            return &dialog;
    }
    return nullptr;
}

const DungeonStoryDialogInfo&
DungeonStoryDialogService::LoadStoryDialogByMapNodeId(const std::string& mapNodeId) const {
    if (const auto* dialog = Find(mapNodeId)) return *dialog;
    throw InvalidOperationException("There is no story dialog for \"" + mapNodeId + "\".");
}

} // namespace Korvane::Client
