#pragma once
#include "client/tutorial/FtueBehaviour.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

/// A speaker's face and words that slide in from the speaker's side, or a centred text. With `ClickToContinue` a tap
/// anywhere closes it and advances; otherwise it advances at once, takes no touches and stays until it is closed.
/// `PositionOffset` moves it clear of what the lesson points at.
class FtueTextDialogView : public FtueViewBehaviourBase {
public:
    FtueTextDialogView() : FtueViewBehaviourBase({FtueStepBehaviourType::TextDialog}) {}
    BOOST_DESCRIBE_CLASS(FtueTextDialogView, (FtueViewBehaviourBase), (), (),
                         (_dialogPanel, _textDialogIcon, _textDialogText, _textDialogMainScreenText, _textDialogButton,
                          _blockerImage, _bubbleImage, _leftSideIcon, _rightSideIcon, _continueArrow))

private:
    void OnExecute() override;
    void OnExit() override;
    void ShowBackground(bool isShown);
    void SetBubbleSide(FtueTextCharacterSide side);
    void SetCharacterSide(FtueTextCharacterSide side);
    void SetupBlocker(bool allowClick);
    void OnTextDialogButtonPress();
    void OnTextDialogButtonClose();

    Ref<SceneObject> _dialogPanel; // slides in and out
    Ref<Image> _textDialogIcon, _blockerImage, _bubbleImage;
    Ref<Label> _textDialogText, _textDialogMainScreenText;
    Ref<Button> _textDialogButton;
    Ref<SceneObject> _leftSideIcon, _rightSideIcon; // the face's places
    Ref<SceneObject> _continueArrow;
    vec3 _initialLocalPosition{0}; // the panel's, off the screen
};

} // namespace Korvane::Client
