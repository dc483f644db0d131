#pragma once
#include "client/tutorial/FtueBehaviour.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

/// A view that waits for a tap anywhere if its record says `ClickToContinue`. Otherwise the tutorial advances at once,
/// and the view goes after `WaitAmount` seconds.
class FtueUserInputRequiredView : public FtueViewBehaviourBase {
public:
    BOOST_DESCRIBE_CLASS(FtueUserInputRequiredView, (FtueViewBehaviourBase), (), (),
                         (_blockerImage, _inputButton, _continueArrow))

protected:
    using FtueViewBehaviourBase::FtueViewBehaviourBase;
    /// Shows the record's content.
    virtual void Present() = 0;
    /// Further taps are ignored unless it calls `SetInputButtonInteractable`.
    virtual void OnButtonPress() = 0;
    virtual void DestroyObject() { object().Destroy(); }
    void SetInputButtonInteractable(bool isInteractable) { _inputButton->interactable = isInteractable; }

private:
    void OnExecute() final;
    void SetupUserInput();
    void OnInputButtonPressed();

    Ref<Image> _blockerImage;
    Ref<Button> _inputButton;
    Ref<SceneObject> _continueArrow;
};

} // namespace Korvane::Client
