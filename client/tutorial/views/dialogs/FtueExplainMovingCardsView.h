#pragma once
#include "client/tutorial/views/dialogs/FtueUserInputRequiredView.h"
#include "engine/animation/timeline/TimelinePlayer.h"

namespace Korvane::Client {

/// Plays the example with the timeline player of its own object.
class ExplainMovingCardsAnimator : public Component {
public:
    void PlayAnimation() const { object().Get<TimelinePlayer>()->Play(_animation); }
    void StopAnimation() const { object().Get<TimelinePlayer>()->Stop(); }
    BOOST_DESCRIBE_CLASS(ExplainMovingCardsAnimator, (Component), (), (), (_animation))

private:
    std::shared_ptr<const Timeline> _animation;
};

/// Two pages, turned by a tap: `Text` over still cards, then `AdditionalText` over an example of a move.
class FtueExplainMovingCardsView : public FtueUserInputRequiredView {
public:
    FtueExplainMovingCardsView() : FtueUserInputRequiredView({FtueStepBehaviourType::ExplainMovingCards}) {}
    BOOST_DESCRIBE_CLASS(FtueExplainMovingCardsView, (FtueUserInputRequiredView), (), (), (_text, _animator))

private:
    void Present() override { _text->text = Behaviour().Text; }
    void OnButtonPress() override;
    void ContinueToNextExplanationStep();
    void EndExplanation();

    Ref<Label> _text;
    Ref<ExplainMovingCardsAnimator> _animator;
    bool _isOnLastPage = false;
};

} // namespace Korvane::Client
