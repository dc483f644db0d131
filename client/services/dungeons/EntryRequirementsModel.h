#pragma once
#include "client/foundation/Model.h"
#include "client/foundation/state/ChangingValue.h"
#include "model/map/Dungeon.h"
#include <variant>

namespace Korvane::Client {

/// The kinds of dungeon entry requirements.
enum class RequirementKind {
    Color,
    HeroLevel,
    HeroPower,
    PlayerLevel,
    Race,
    Role,
    Stars,
    TagsAllHeroes,
    TagsAnyHero,
    TeamPower
};
DESCRIBE_ENUM(RequirementKind, Color, HeroLevel, HeroPower, PlayerLevel, Race, Role, Stars, TagsAllHeroes, TagsAnyHero,
              TeamPower)

/// A single requirement. `IsFulfilled` refers to the heroes that were validated last.
struct EntryRequirementModel {
    RequirementKind Kind{};
    std::string Name;                                                                         // display text
    std::variant<std::monostate, CharacterColor, CharacterRace, HeroRole, std::string> Value; // none for a minimum
    ChangingValue<bool> IsFulfilled;
};

/// A set of requirements that must all be met.
struct EntryRequirementsModel {
    explicit EntryRequirementsModel(std::shared_ptr<const EntryRequirements> blueprint);
    /// The set of a dungeon without requirements; always fulfilled.
    static std::shared_ptr<EntryRequirementsModel> Empty();

    std::shared_ptr<const EntryRequirements> Blueprint; // null for the empty set
    std::vector<std::shared_ptr<EntryRequirementModel>> Entries;
    ChangingValue<bool> IsFulfilled;

    std::vector<std::shared_ptr<EntryRequirementModel>> GetEntries(const std::vector<RequirementKind>& kinds) const;

private:
    EntryRequirementsModel() : IsFulfilled(true) {}
};

using EntryRequirementsModels = std::vector<std::shared_ptr<EntryRequirementsModel>>;

} // namespace Korvane::Client
