#pragma once
#include "client/presentation/fighters/TargetView.h"

namespace Korvane::Client {

/// The targets of the ability that the character at or above `owner` is showing. Those that are gone are absent.
TargetViews GetAbilityTargets(const SceneObject& owner);

} // namespace Korvane::Client
