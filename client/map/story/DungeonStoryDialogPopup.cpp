/*
 * Steps through the bubbles of one story dialog, with `_index` as the progress. An accepted tap
 * brings the next bubble, which slides in from its character's side; the tap after the last one
 * slides it out, and only then does End record the story as told and open the next dialog.
 * `_dialog` points into the service's loaded asset, so that must not be loaded again while the
 * popup is open.
 */
#include "client/map/story/DungeonStoryDialogPopup.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/map/story/DungeonStoryDialogService.h"
#include "client/map/story/StoryDialogEvent.h"
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "client/presentation/audio/Voice.h"
#include "engine/animation/tween/Tween.h"
#include "engine/input/Input.h"

namespace Korvane::Client {

static constexpr auto X = SubField{&Transform::position, &vec3::x};
static constexpr double SlideDuration = 0.25;
static float OffscreenX(CharacterScreenSide side) { return side == CharacterScreenSide::Left ? -2000 : 2000; }

void DungeonStoryDialogPopup::InitializeInternal() {
    _dialog = &_stories->LoadStoryDialogByMapNodeId(State().MapNodeId);
    _openedAt = Input::Get().time;
    Listen(_button->Clicked, [this] { OnTextDialogButtonPress(); });
    ShowBubble();
}

void DungeonStoryDialogPopup::ShowBubble() {
    const auto& bubble = _dialog->BehaviourList.at(_index);
    _analytics->LogEvent(
        StoryDialogEvent{bubble.StoryDialogBehaviourAnalyticsIndex, bubble.StoryDialogBehaviourAnalyticsDescription});
    const auto side = bubble.CharacterScreenSide;
    const bool isLeft = side == CharacterScreenSide::Left;
    _character->sprite = bubble.CharacterSprite;
    PlayVoice(bubble.CharacterSprite->name);
    _character->object().SetParent(isLeft ? _left : _right);
    _text->text = bubble.Dialog;
    _frame->scale.x = _text->object().scale.x = isLeft ? -1 : 1;
    // A side of None hides the bubble, but a tap is still needed to go on.
    _bubble->SetActive(side != CharacterScreenSide::None);
    _bubble->position.x = OffscreenX(side);
    Tween::To(*_bubble, X, 0, SlideDuration, {.ease = Ease::OutCubic});
}

void DungeonStoryDialogPopup::OnTextDialogButtonPress() {
    const auto& bubbles = _dialog->BehaviourList;
    // The delay counts from the opening, not from each bubble: with 0.5, a tap at 0.5 s is ignored
    // and one at 0.6 s counts. The index check drops taps during the closing slide, so that slide
    // and End are not started twice.
    if (Input::Get().time - _openedAt <= _dialog->Delay || _index == bubbles.size()) return;
    KillTweens(*_bubble);
    if (++_index < bubbles.size()) return ShowBubble();
    Tween::To(*_bubble, X, OffscreenX(bubbles.back().CharacterScreenSide), SlideDuration,
              {.ease = Ease::InCubic, .completed = {*this, [this] { End(); }}});
}

void DungeonStoryDialogPopup::End() {
    _stories->FinishDungeonStoryDialog(*_dialog);
    Close();
    uiService().CreateAndShow(UiId::DungeonInfoDialog);
}

} // namespace Korvane::Client
