#pragma once
#include "combat_engine/recording/CombatRecording.h"

namespace Korvane::Combat::Hybrid {

/// Plays a card of the hand, or moves it. Without a card it ends the team's turn.
struct CombatAction {
    Guid CardId;
    std::optional<int> Position; // where to move the card instead of playing it
    std::optional<TargetIds> SelectedCombatantIds;
    std::shared_ptr<const Combat::MultiplayerAction> MultiplayerAction; // if set, the action is another player's hit

    bool operator==(const CombatAction&) const = default;
};
BOOST_DESCRIBE_STRUCT(CombatAction, (), (CardId, Position, SelectedCombatantIds, MultiplayerAction))

using CombatRecording = CombatRecordingOf<CombatAction>;

} // namespace Korvane::Combat::Hybrid
