#pragma once
#include "client/foundation/screens/UiState.h"
#include "model/resources/Resource.h"

namespace Korvane::Client {

/// Opens `UiId::RewardsScreen`. The rewards must have been added to the balances already.
struct RewardsViewState : UiState {
    std::vector<Model::ResourceQuantity> Rewards;
    bool ShowChest = false; // the player opens a chest first
    std::string GachaId;    // its furniture is the chest; without one it is a parcel
};

/// Fired once for each rewards screen, however it was closed.
struct OnRewardCloseSignal {
    bool HasExperienceAsReward = false;
};

} // namespace Korvane::Client
