/*
 * Places the view, plays its timeline and then either advances at once or leaves that to the
 * timeline's Stopped event, which goes through OnExit.
 */
#include "client/tutorial/views/stage/FtueAnimationView.h"
#include "client/foundation/screens/Preparing.h"
#include "client/tutorial/ObjectTagService.h"

namespace Korvane::Client {

void FtueAnimationView::OnExecute() {
    object().SetParent(Behaviour().ForceParentingTarget ? Ref<SceneObject>(GetObjectByTag(Behaviour().ObjectTag))
                                                        : nullptr);
    // Comes after the change of parent, because these values are relative to it: the view now sits
    // at the tagged object's origin.
    object().position = object().angles = vec3(0);
    object().scale = vec3(1);
    _playableDirector->Play();
    PauseUntilPrepared(object(), *_playableDirector);
    if (!Behaviour().WaitForAnimation) return GoToNextBehaviour();
    Listen(_playableDirector->Stopped, [this](TimelinePlayer&) {
        if (!object().destroyed()) OnExit(); // it also stops when its scene ends
    });
}

void FtueAnimationView::OnExit() {
    if (Behaviour().Destroy) object().Destroy();
    GoToNextBehaviour();
}

} // namespace Korvane::Client
