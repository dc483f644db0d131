#pragma once
#include "client/foundation/Model.h"
#include "client/foundation/state/ChangingValue.h"
#include "model/player/PlayerProfile.h"
#include "model/resources/Resource.h"

namespace Korvane::Client {

/// The signed-in player's profile, observable by views.
struct PlayerProfileModel {
    /// Null until it is loaded at start-up.
    ObservableValue<std::shared_ptr<const Model::PlayerProfile>> PlayerProfile;
    /// The loaded profile. Throws an InvalidOperationException if it isn't loaded yet.
    const Model::PlayerProfile& Player() const {
        if (!PlayerProfile.Value()) throw InvalidOperationException("The player's profile is not loaded yet.");
        return *PlayerProfile.Value();
    }
    /// The rewards of the latest level-up.
    ObservableValue<std::vector<ResourceQuantity>> LevelUpRewards;
};

} // namespace Korvane::Client
