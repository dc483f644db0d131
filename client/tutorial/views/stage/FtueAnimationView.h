#pragma once
#include "client/tutorial/FtueBehaviour.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

/// Plays its timeline in the scene, or with `ForceParentingTarget` on the tagged object; to be seen on the screen it
/// needs a canvas of its own. `Destroy` applies only together with `WaitForAnimation`.
class FtueAnimationView : public FtueViewBehaviourBase {
public:
    FtueAnimationView() : FtueViewBehaviourBase({FtueStepBehaviourType::CreateAnimationView}) {}
    BOOST_DESCRIBE_CLASS(FtueAnimationView, (FtueViewBehaviourBase), (), (), (_playableDirector, _continueButton))

private:
    void OnExecute() override;
    void OnExit() override;

    Ref<TimelinePlayer> _playableDirector;
    Ref<Button> _continueButton; // optional; stops the timeline, which then should hold or loop
};

} // namespace Korvane::Client
