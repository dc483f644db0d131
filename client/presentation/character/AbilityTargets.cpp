/*
 * Searches upwards from a scene object for an ability's targets: those of a `TargetView` that has
 * a result, else those of a `TimelineChooser`, else an empty list.
 */
#include "client/presentation/character/AbilityTargets.h"
#include "client/presentation/fighters/AbilityViews.h"
#include "client/presentation/timelines/TimelineChooser.h"

namespace Korvane::Client {

TargetViews GetAbilityTargets(const SceneObject& owner) {
    const auto view = owner.GetInParents<TargetView>();
    if (view && view->AbilityResult) return view->AbilityResult->TargetsViews();
    const auto chooser = owner.GetInParents<TimelineChooser>();
    return chooser ? chooser->AbilityTargets : TargetViews();
}

} // namespace Korvane::Client
