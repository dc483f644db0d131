#pragma once
#include "client/foundation/screens/UiState.h"

namespace Korvane::Client {

/// The state for `UiId::AbilityUpgradeDialog`. That dialog has parts, but no template, and nothing opens it.
struct AbilityUpgradeState : UiState {};

struct AbilityUpgradeStateFactory : UiStateFactoryOf<AbilityUpgradeState> {
    AbilityUpgradeState CreateState() const override { return {}; }
    BOOST_DESCRIBE_CLASS(AbilityUpgradeStateFactory, (UiStateFactoryOf<AbilityUpgradeState>), (), (), ())
};

} // namespace Korvane::Client
