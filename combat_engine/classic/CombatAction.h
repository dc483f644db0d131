#pragma once
#include "combat_engine/recording/CombatRecording.h"

namespace Korvane::Combat::Classic {

/// The acting fighter uses an ability.
struct CombatAction {
    Guid AbilityId;
    std::optional<TargetIds> SelectedCombatantIds;
    std::shared_ptr<const Combat::MultiplayerAction> MultiplayerAction; // if set, the action is another player's hit

    bool operator==(const CombatAction&) const = default;
};
BOOST_DESCRIBE_STRUCT(CombatAction, (), (AbilityId, SelectedCombatantIds, MultiplayerAction))

using CombatRecording = CombatRecordingOf<CombatAction>;

} // namespace Korvane::Combat::Classic
