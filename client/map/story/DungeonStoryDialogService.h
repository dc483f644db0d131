#pragma once
#include "client/map/story/DungeonStoryDialog.h"
#include "common/events/Event.h"
#include <set>

namespace Korvane::Client {
using namespace Common;
using Common::Event;
class IAnalyticsAdapter;
class MapNodeService;

/// Plays the conversation before a dungeon that the player has not finished, once in a run of the app.
class DungeonStoryDialogService {
public:
    DungeonStoryDialogService(IAnalyticsAdapter& analytics, const MapNodeService& nodes)
        : _analytics(analytics), _nodes(nodes) {}

    /// Throws an InvalidOperationException when the app brings none along.
    void LoadStoryDialogsFromFile();
    bool CheckIfAnyDialogMeetConditions(const std::string& mapNodeId) const { return Find(mapNodeId) != nullptr; }
    /// Throws an InvalidOperationException when there is none for the node.
    const DungeonStoryDialogInfo& LoadStoryDialogByMapNodeId(const std::string& mapNodeId) const;

    /// A bubble is to be shown.
    Event<const StoryDialogBehaviour&> ExecuteStoryDialogBehaviour;
    /// Begins the dialog of a node with its first bubble.
    void Start(const std::string& mapNodeId);
    /// False after the last bubble.
    bool GoToNextStoryDialogBehaviour();
    void FinishDungeonStoryDialog();

private:
    const DungeonStoryDialogInfo* Find(const std::string& mapNodeId) const;
    void Show() const;

    IAnalyticsAdapter& _analytics;
    const MapNodeService& _nodes;
    std::shared_ptr<const DungeonStoryDialog> _dialogs;
    const DungeonStoryDialogInfo* _current = nullptr;
    std::string _currentNode;
    std::size_t _bubble = 0;
    std::set<std::string> _finishedNodes;
};

} // namespace Korvane::Client
