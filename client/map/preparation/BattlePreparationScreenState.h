#pragma once
#include "client/foundation/screens/UiState.h"
#include "common/numbers/DateTime.h"
#include "common/numbers/Guid.h"
#include <optional>

namespace Korvane::Client {

struct BattlePreparationScreenState : UiState {
    static constexpr int NoSlot = -1;
    int SelectedSlot = NoSlot;
    std::optional<Guid> SelectedTeam; // none: the player's first team
    std::string CampaignId, DungeonId;
    std::optional<DateTime> EventEnd; // of a dungeon that belongs to an event
};

/// For the dungeon in `CurrentDungeonIdState`, on the current island.
struct BattlePreparationScreenStateFactory : UiStateFactoryOf<BattlePreparationScreenState> {
    BattlePreparationScreenState CreateState() const override;
    BOOST_DESCRIBE_CLASS(BattlePreparationScreenStateFactory, (UiStateFactoryOf<BattlePreparationScreenState>), (), (),
                         ())
};

} // namespace Korvane::Client
