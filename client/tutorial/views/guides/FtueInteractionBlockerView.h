#pragma once
#include "client/tutorial/FtueBehaviour.h"
#include "client/tutorial/views/FtueTarget.h"

namespace Korvane::Client {

/// Takes all touches, or those on one object, until `AllowUserInteraction` destroys it.
class FtueInteractionBlockerView : public FtueViewBehaviourBase {
public:
    FtueInteractionBlockerView()
        : FtueViewBehaviourBase(
              {FtueStepBehaviourType::BlockUserInteraction, FtueStepBehaviourType::BlockUserInteractionOnRect}) {}
    BOOST_DESCRIBE_CLASS(FtueInteractionBlockerView, (FtueViewBehaviourBase), (), (), (_blockRectTransform))

private:
    void OnExecute() override;
    void OnExit() override;
    void LateUpdated() override;

    Ref<SceneObject> _blockRectTransform;
    std::optional<FtueTarget> _target; // none: the whole screen
};

} // namespace Korvane::Client
