#pragma once
#include "combat_engine/recording/CombatRecording.h"

namespace Korvane::Combat::Classic {

/// The acting fighter uses an ability.
struct CombatAction {
    Guid AbilityId;
    std::optional<std::vector<Guid>> SelectedCombatantIds;              // mostly an ally and an enemy
    std::shared_ptr<const Combat::MultiplayerAction> MultiplayerAction; // another player's hit instead of one's own

    bool operator==(const CombatAction&) const = default;
};
BOOST_DESCRIBE_STRUCT(CombatAction, (), (AbilityId, SelectedCombatantIds, MultiplayerAction))

using CombatRecording = CombatRecordingOf<CombatAction>;

} // namespace Korvane::Combat::Classic
