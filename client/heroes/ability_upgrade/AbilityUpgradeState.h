#pragma once
#include "client/foundation/screens/UiState.h"

namespace Korvane::Client {

/// The state for `UiId::AbilityUpgradeDialog`. Only that dialog's parts exist so far.
struct AbilityUpgradeState : UiState {};

struct AbilityUpgradeStateFactory : UiStateFactoryOf<AbilityUpgradeState> {
    AbilityUpgradeState CreateState() const override { return {}; }
    BOOST_DESCRIBE_CLASS(AbilityUpgradeStateFactory, (UiStateFactoryOf<AbilityUpgradeState>), (), (), ())
};

} // namespace Korvane::Client
