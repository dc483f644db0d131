#pragma once
#include "client/foundation/state/ChangingValue.h"
#include "model/map/Dungeon.h"
#include <variant>

namespace Korvane::Client {
using namespace Model;

/// What can be asked of those who enter a dungeon.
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

/// One thing that is asked. It is fulfilled or not for those who were looked at last.
struct EntryRequirementModel {
    RequirementKind Kind{};
    std::string Name;                                                                         // as the player reads it
    std::variant<std::monostate, CharacterColor, CharacterRace, HeroRole, std::string> Value; // none for a minimum
    ChangingValue<bool> IsFulfilled;
};

/// All that is asked together.
struct EntryRequirementsModel {
    explicit EntryRequirementsModel(std::shared_ptr<const EntryRequirements> blueprint);
    /// What a dungeon has that asks for nothing.
    static std::shared_ptr<EntryRequirementsModel> Nothing();

    std::shared_ptr<const EntryRequirements> Blueprint; // null when nothing is asked
    std::vector<std::shared_ptr<EntryRequirementModel>> Entries;
    ChangingValue<bool> IsFulfilled;

    std::vector<std::shared_ptr<EntryRequirementModel>> GetEntries(const std::vector<RequirementKind>& kinds) const;

private:
    EntryRequirementsModel() : IsFulfilled(true) {}
};

using EntryRequirementsModels = std::vector<std::shared_ptr<EntryRequirementsModel>>;

} // namespace Korvane::Client
