#pragma once
#include "combat_engine/recording/Multiplayer.h"
#include "common/lists/InlineList.h"

namespace Korvane::Combat {

/// The combatants that an action selects, usually an ally and an enemy.
using TargetIds = InlineList<Guid, 2>;

/// The actions of a battle, which the gateway replays to verify it.
template <class CombatAction> struct CombatRecordingOf {
    std::vector<CombatAction> Actions;
    std::string Signature; // of the battle's context
    std::optional<std::int64_t> Timestamp;
    BOOST_DESCRIBE_CLASS(CombatRecordingOf, (), (Actions, Signature, Timestamp), (), ())
};

} // namespace Korvane::Combat
