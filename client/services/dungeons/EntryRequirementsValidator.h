#pragma once
#include "client/services/dungeons/EntryRequirementsModel.h"
#include "client/services/roster/CharacterModel.h"

namespace Korvane::Client {
class IPlayerProfileService;

/// Checks whether heroes may enter a dungeon. Heroes that the player doesn't own have no level, stars or power.
class EntryRequirementsValidator {
public:
    explicit EntryRequirementsValidator(IPlayerProfileService& profile) : _profile(profile) {}

    bool Validate(const EntryRequirements& requirements, const EntryRequirementModel& entry,
                  const CharacterModels& heroes) const;
    /// Updates `IsFulfilled` for a team. Empty slots are ignored.
    void ValidateRequirements(const EntryRequirementsModels& sets, CharacterModels heroes) const;
    /// Whether one hero meets the set, ignoring player level and team power. Doesn't update `IsFulfilled`.
    bool FulfillsRequirements(const EntryRequirementsModel& set, const std::shared_ptr<CharacterModel>& hero) const;

private:
    IPlayerProfileService& _profile;
};

} // namespace Korvane::Client
