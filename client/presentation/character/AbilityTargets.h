#pragma once
#include "client/combat_hud/views/TargetView.h"

namespace Korvane::Client {

/// The targets of the ability that the character at or above `owner` is showing. Those that are gone are absent.
TargetViews GetAbilityTargets(const SceneObject& owner);

} // namespace Korvane::Client
