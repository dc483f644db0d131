#pragma once
#include "client/foundation/state/ChangingValue.h"
#include "model/player/PlayerProfile.h"
#include "model/resources/Resource.h"

namespace Korvane::Client {
using namespace Model;

/// The signed-in player. Whoever shows something of the profile listens here.
struct PlayerProfileModel {
    /// Null until the game has signed in.
    AnnouncedValue<std::shared_ptr<const Model::PlayerProfile>> PlayerProfile;
    /// Those of the last level.
    AnnouncedValue<std::vector<ResourceQuantity>> LevelUpRewards;
};

} // namespace Korvane::Client
