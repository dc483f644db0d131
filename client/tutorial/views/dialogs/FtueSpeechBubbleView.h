#pragma once
#include "client/tutorial/views/FtueTarget.h"
#include "client/tutorial/views/dialogs/FtueUserInputRequiredView.h"
#include "engine/animation/timeline/TimelinePlayer.h"

namespace Korvane::Client {

/// Plays a bubble's entry and exit with the timeline player of its own object.
class SpeechBubbleAnimator : public Component {
public:
    void ShowBubble() const;
    Routine HideBubble();
    BOOST_DESCRIBE_CLASS(SpeechBubbleAnimator, (Component), (), (), (_transitionIn, _transitionOut))

private:
    std::shared_ptr<const Timeline> _transitionIn, _transitionOut;
};

/// A note whose tail points at the tagged object: from above, or from below if there is no room. It stays on the
/// screen.
class FtueSpeechBubbleView : public FtueUserInputRequiredView {
public:
    FtueSpeechBubbleView() : FtueUserInputRequiredView({FtueStepBehaviourType::SpeechBubble}) {}
    BOOST_DESCRIBE_CLASS(FtueSpeechBubbleView, (FtueUserInputRequiredView), (), (),
                         (_bubble, _body, _tail, _dialogText, _animator, _screenMargin))

private:
    void Present() override;
    void OnButtonPress() override;
    void DestroyObject() override { Start(HideAndDestroy()); }
    Routine HideAndDestroy();
    void SetScreenSpacePosition();

    Ref<SceneObject> _bubble; // at the tip of the tail
    Ref<SceneObject> _body, _tail;
    Ref<Label> _dialogText;
    Ref<SpeechBubbleAnimator> _animator;
    float _screenMargin = 0;
    FtueTarget _target;
};

} // namespace Korvane::Client
