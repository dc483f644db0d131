#pragma once
#include "client/tutorial/FtueBehaviour.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

/// Turns a tap anywhere, after `WaitAmount` seconds, into a click on the tagged object. The object is looked up at the
/// tap; if it isn't there or is hidden, the next tap tries again.
class FtueWaitForUserInputBehaviour : public FtueViewBehaviourBase {
public:
    FtueWaitForUserInputBehaviour() : FtueViewBehaviourBase({FtueStepBehaviourType::WaitForUserInput}) {}
    BOOST_DESCRIBE_CLASS(FtueWaitForUserInputBehaviour, (FtueViewBehaviourBase), (), (), (_inputButton))

private:
    void OnExecute() override;
    void OnInputButtonPressed();

    Ref<Button> _inputButton;
};

} // namespace Korvane::Client
