#pragma once
#include "client/main/scene/MainSceneStates.h"
#include "common/numbers/Guid.h"

namespace Korvane::Client {

struct EventLevelSelectState : UiState {
    std::string IslandId;
    Guid EventId; // of the run, not of the event
    std::string CurrentDungeonId;
};

struct EventIslandSelectScreenState : UiState {
    std::string IslandId;
};

/// Its state names no run, so the level select can't be opened with it alone.
struct EventLevelSelectStateFactory : UiStateFactoryOf<EventLevelSelectState> {
    EventLevelSelectState CreateState() const override;
    BOOST_DESCRIBE_CLASS(EventLevelSelectStateFactory, (UiStateFactoryOf<EventLevelSelectState>), (), (),
                         (_defaultState))

private:
    LevelSelectState _defaultState;
};

struct EventIslandSelectScreenStateFactory : UiStateFactoryOf<EventIslandSelectScreenState> {
    EventIslandSelectScreenState CreateState() const override;
    BOOST_DESCRIBE_CLASS(EventIslandSelectScreenStateFactory, (UiStateFactoryOf<EventIslandSelectScreenState>), (), (),
                         ())
};

} // namespace Korvane::Client
