#pragma once
#include "client/foundation/screens/UiState.h"
#include <optional>

namespace Korvane::Client {

struct HeroScreenState : UiState {
    std::string HeroId; // informational: the screen takes its hero from the global state
};
BOOST_DESCRIBE_STRUCT(HeroScreenState, (), (HeroId))

struct HeroScreenStateFactory : UiStateFactoryOf<HeroScreenState> {
    std::optional<HeroScreenState> DefaultState;

    HeroScreenState CreateState() const override { return {.HeroId = DefaultState ? DefaultState->HeroId : ""}; }
    BOOST_DESCRIBE_CLASS(HeroScreenStateFactory, (UiStateFactoryOf<HeroScreenState>), (DefaultState), (), ())
};

} // namespace Korvane::Client
