#include "app/gallery/GalleryShow.h"
#include "client/presentation/timelines/TimelineChooser.h"
#include "engine/stage/VirtualCamera.h"

namespace Korvane {

Routine GalleryShow::Repeat() {
    auto& chooser = *caster->Components().TimelineChooser;
    if (!timeline) timeline = chooser.AttackTimeline();
    caster->SetColor(color);
    chooser.SetCameraBrain(object().GetInChildren<CameraBrain>());
    if (!targets.empty()) { // otherwise a MultiTargetPreview supplies them
        chooser.SetTargets(targets);
        caster->SetTarget(targets.front()->object());
    }
    if (timeline == chooser.LandingTimeline() || timeline == chooser.ShortLandingTimeline())
        caster->SetLandingSkillPositions({-7, 7, 0}, {-0.3f, 0, 0.3f});
    for (;;) {
        co_await chooser.PlayTimeline(timeline, {});
        co_await Seconds{0.6};
    }
}

} // namespace Korvane
