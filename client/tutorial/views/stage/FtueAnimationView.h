#pragma once
#include "client/tutorial/FtueBehaviour.h"
#include "engine/animation/timeline/TimelinePlayer.h"

namespace Korvane::Client {

/// Plays its timeline in the scene, or with `ForceParentingTarget` on the tagged object; to be seen on the screen it
/// needs a canvas of its own. `Destroy` applies only together with `WaitForAnimation`.
class FtueAnimationView : public FtueViewBehaviourBase {
public:
    FtueAnimationView() : FtueViewBehaviourBase({FtueStepBehaviourType::CreateAnimationView}) {}
    BOOST_DESCRIBE_CLASS(FtueAnimationView, (FtueViewBehaviourBase), (), (), (_playableDirector))

private:
    void OnExecute() override;
    void OnExit() override;

    Ref<TimelinePlayer> _playableDirector;
};

} // namespace Korvane::Client
