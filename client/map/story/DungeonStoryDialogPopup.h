#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/map/story/DungeonStoryDialog.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
class DungeonStoryDialogService;
class IAnalyticsAdapter;

struct DungeonStoryDialogState : UiState {
    std::string MapNodeId; // must have a story dialog
};

/// The story dialog before a dungeon. A tap anywhere advances to the next bubble; after the last one the dungeon info
/// dialog opens.
class DungeonStoryDialogPopup : public UiBaseOf<DungeonStoryDialogState> {
public:
    void Construct(DungeonStoryDialogService& stories, IAnalyticsAdapter& analytics) {
        _stories = &stories, _analytics = &analytics;
    }
    BOOST_DESCRIBE_CLASS(DungeonStoryDialogPopup, (UiBaseOf<DungeonStoryDialogState>), (), (),
                         (_bubble, _frame, _left, _right, _character, _text, _button))

private:
    void InitializeInternal() override;
    void ShowBubble();
    void OnTextDialogButtonPress();
    void End();

    DungeonStoryDialogService* _stories = nullptr;
    IAnalyticsAdapter* _analytics = nullptr;
    Ref<SceneObject> _bubble, _frame, _left, _right; // the sides on which the character stands
    Ref<Image> _character;
    Ref<Label> _text;
    Ref<Button> _button;

    const DungeonStoryDialogInfo* _dialog = nullptr;
    std::size_t _index = 0; // current bubble; past the end when finished
    double _openedAt = 0;   // by `Input::time`
};

} // namespace Korvane::Client
