/*
 * Shows a line of tutorial text either in a panel that slides in from a side or as a centred text
 * that fades in. `OnExecute` fills both forms, and the side decides which one is active.
 * `SetupBlocker` then either waits for a tap or advances at once. A tap and `OnExit` share
 * `OnTextDialogButtonClose`, which plays the entry backwards and destroys the view.
 */
#include "client/tutorial/views/dialogs/FtueTextDialogView.h"
#include "client/presentation/audio/Voice.h"
#include "engine/animation/tween/Tween.h"

namespace Korvane::Client {

static constexpr double DialogSlideSeconds = 0.25;
static constexpr float DialogSlideDistance = 2000;

static void FadeDialogPart(SceneObject& part, float alpha) {
    // A fade that is still running would otherwise compete with the new one, for instance when the
    // dialog is closed during its entry.
    KillTweens(part);
    Tween::To(part, &SceneObject::alpha, alpha, DialogSlideSeconds);
}

void FtueTextDialogView::OnExecute() {
    const auto& behaviour = Behaviour();
    const auto side = behaviour.FtueCharacterSide;
    RestartTapGuard();
    if (behaviour.FaceSprite)
        PlayVoice(behaviour.FaceSprite->name);
    else
        AudioWrapper::Instance().PostEvent("UI_Tutorial_Pop");
    ShowBackground(behaviour.ShowBackground);
    _textDialogIcon->sprite = behaviour.FaceSprite;
    _textDialogText->text = _textDialogMainScreenText->text = behaviour.Text;
    SetBubbleSide(side);
    SetCharacterSide(side);

    auto& panel = *_dialogPanel;
    // Assigns from right to left: the upper anchor is shifted first and the lower one then takes
    // the same value, so both end at one point.
    panel.anchorMin = panel.anchorMax += behaviour.PositionOffset;
    const vec3 place = panel.position;
    // The resting place must be read before the panel is moved out. From the left, a place at x =
    // 100 gives a start at -1900; the same point serves as the goal of the exit.
    _initialLocalPosition =
        place + vec3(side == FtueTextCharacterSide::Left ? -DialogSlideDistance : DialogSlideDistance, 0, 0);
    panel.position = _initialLocalPosition;
    Tween::To(panel, &Transform::position, place, DialogSlideSeconds, {.ease = Ease::OutQuart});
    _textDialogMainScreenText->object().alpha = 0;
    FadeDialogPart(_textDialogMainScreenText->object(), 1);
    SetupBlocker(behaviour.ClickToContinue);
}

void FtueTextDialogView::ShowBackground(bool isShown) {
    _blockerImage->object().alpha = 0;
    if (isShown) FadeDialogPart(_blockerImage->object(), 1);
}

/// The template's bubble is that of a speaker on the right.
void FtueTextDialogView::SetBubbleSide(FtueTextCharacterSide side) {
    if (side == FtueTextCharacterSide::Right) return;
    _bubbleImage->object().scale.x *= -1;
    // Flipping the text as well cancels the bubble's mirroring, so the words stay readable.
    _textDialogText->object().scale.x *= -1;
}

void FtueTextDialogView::SetCharacterSide(FtueTextCharacterSide side) {
    _dialogPanel->SetActive(side != FtueTextCharacterSide::None);
    _textDialogMainScreenText->object().SetActive(side == FtueTextCharacterSide::None);
    _textDialogIcon->object().SetParent(side == FtueTextCharacterSide::Left ? _leftSideIcon : _rightSideIcon);
}

void FtueTextDialogView::SetupBlocker(bool allowClick) {
    _textDialogButton->object().SetActive(allowClick);
    _continueArrow->SetActive(allowClick);
    if (allowClick)
        Listen(_textDialogButton->Clicked, [this] { OnTextDialogButtonPress(); });
    else
        GoToNextBehaviour();
}

void FtueTextDialogView::OnTextDialogButtonPress() {
    if (!AcceptsTap()) return;
    OnTextDialogButtonClose();
    GoToNextBehaviour(true);
}

void FtueTextDialogView::OnExit() {
    OnTextDialogButtonClose();
    GoToNextBehaviour();
}

void FtueTextDialogView::OnTextDialogButtonClose() {
    // The view stays alive during the slide, so the button is disabled to keep a second tap from
    // advancing the tutorial again.
    _textDialogButton->interactable = false;
    KillTweens(*_dialogPanel);
    Tween::To(*_dialogPanel, &Transform::position, _initialLocalPosition, DialogSlideSeconds, {.ease = Ease::InCubic});
    FadeDialogPart(_blockerImage->object(), 0);
    FadeDialogPart(_textDialogMainScreenText->object(), 0);
    // Uses the length of the slide and the fades, so the object goes when they are due to end.
    StartDestroyingObject(DialogSlideSeconds);
}

} // namespace Korvane::Client
