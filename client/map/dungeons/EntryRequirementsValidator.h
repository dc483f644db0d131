#pragma once
#include "client/heroes/roster/CharacterModel.h"
#include "client/map/dungeons/EntryRequirementsModel.h"

namespace Korvane::Client {
class IPlayerProfileService;

/// Looks whether heroes may enter a dungeon. Heroes that the player doesn't own have no level, stars or power.
class EntryRequirementsValidator {
public:
    explicit EntryRequirementsValidator(IPlayerProfileService& profile) : _profile(profile) {}

    bool Validate(const EntryRequirements& requirements, const EntryRequirementModel& entry,
                  const CharacterModels& heroes) const;
    /// Marks what a team fulfils. Its empty places don't count.
    void ValidateRequirements(const EntryRequirementsModels& sets, CharacterModels heroes) const;
    /// Whether one hero fits in, whatever the player's level and the team's power are. Marks nothing.
    bool FulfillsRequirements(const EntryRequirementsModel& set, const std::shared_ptr<CharacterModel>& hero) const;

private:
    IPlayerProfileService& _profile;
};

} // namespace Korvane::Client
