#pragma once
#include "client/foundation/state/ChangingValue.h"
#include "model/player/PlayerProfile.h"
#include "model/resources/Resource.h"

namespace Korvane::Client {
using namespace Model;

/// The signed-in player. Whoever shows something of the profile listens here.
struct PlayerProfileModel {
    /// Null until the start has read it.
    AnnouncedValue<std::shared_ptr<const Model::PlayerProfile>> PlayerProfile;
    /// The same for those who need it. Throws an InvalidOperationException when it isn't there yet.
    const Model::PlayerProfile& Player() const {
        if (!PlayerProfile.Value()) throw InvalidOperationException("The player's profile is not loaded yet.");
        return *PlayerProfile.Value();
    }
    /// Those of the last level.
    AnnouncedValue<std::vector<ResourceQuantity>> LevelUpRewards;
};

} // namespace Korvane::Client
