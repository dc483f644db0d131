#include "client/map/story/DungeonStoryDialogService.h"
#include "client/map/nodes/MapNodeService.h"
#include "client/platform/analytics/Events.h"
#include "client/platform/analytics/IAnalyticsAdapter.h"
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
    throw InvalidOperationException("No conversation belongs to \"" + mapNodeId + "\".");
}

void DungeonStoryDialogService::Start(const std::string& mapNodeId) {
    _current = &LoadStoryDialogByMapNodeId(mapNodeId);
    _currentNode = mapNodeId;
    _bubble = 0;
    Show();
}

bool DungeonStoryDialogService::GoToNextStoryDialogBehaviour() {
    if (!_current || _bubble + 1 >= _current->BehaviourList.size()) return false;
    ++_bubble;
    Show();
    return true;
}

void DungeonStoryDialogService::FinishDungeonStoryDialog() {
    _finishedNodes.insert(_currentNode);
    _current = nullptr;
}

void DungeonStoryDialogService::Show() const {
    const auto& bubble = _current->BehaviourList.at(_bubble);
    _analytics.LogEvent(
        StoryDialogEvent{bubble.StoryDialogBehaviourAnalyticsIndex, bubble.StoryDialogBehaviourAnalyticsDescription});
    ExecuteStoryDialogBehaviour(bubble);
}

} // namespace Korvane::Client
