#pragma once
#include "client/tutorial/FtueBehaviour.h"
#include "client/tutorial/views/FtueTarget.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

/// Darkens the screen around a hole over one object, or over two. With `AllowClickOnSelectedArea` a tap in the hole
/// advances the tutorial; otherwise it advances at once, and touches in the hole reach what lies below.
class FtueHighlightView : public FtueViewBehaviourBase {
public:
    FtueHighlightView() : FtueViewBehaviourBase({FtueStepBehaviourType::ShowHighlight}) {}
    BOOST_DESCRIBE_CLASS(FtueHighlightView, (FtueViewBehaviourBase), (), (),
                         (_shade, _hole, _focusImage, _focusButton, _padding))

private:
    void Created() override;
    void OnExecute() override;
    void OnExit() override { ExecuteHide(); }
    void ExecuteHide();
    Routine Open(bool letsTouchesThrough);
    Routine Close();
    void ClickOnFocusArea();

    void MoveToCanvasOf(const SceneObject& target);
    void StartTransition(const Color& shadeColor);
    Rect GoalRect();
    void PlaceHole();

    Ref<Image> _shade;      // draws the dark, the hole's edge and its rim
    Ref<SceneObject> _hole; // its children are the panels that take the touches around it
    Ref<Image> _focusImage; // takes those inside it
    Ref<Button> _focusButton;
    float _padding = 0; // around a target on a canvas

    std::optional<FtueTarget> _target, _secondTarget; // none while it closes
    vec2 _sizeOffset{0};
    Rect _startRect;     // of the hole when the transition began
    float _progress = 1; // of the transition
};

} // namespace Korvane::Client
