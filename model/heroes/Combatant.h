#pragma once
#include "model/heroes/Character.h"
#include "model/resources/Resource.h"

namespace Korvane::Model {

enum class CombatantType { Player, Npc };
DESCRIBE_ENUM(CombatantType, Player, Npc)

/// A character at a specific level, as it takes part in battles.
struct Combatant : RepositoryItemBase<Guid> {
    Guid CharacterId;
    int Level = 0;
    CharacterColor Color{};
    Model::Stats Stats;
    std::optional<OrderedMap<Guid, int>> AbilityLevels;
    std::optional<bool> IsMultiplayer;

    /// At least 1.
    int GetAbilityLevel(const Guid& abilityId) const;
};
BOOST_DESCRIBE_STRUCT(Combatant, (RepositoryItemBase<Guid>),
                      (CharacterId, Level, Color, Stats, AbilityLevels, IsMultiplayer))

/// A hero that a player owns.
struct PlayerCombatant : Combatant {
    Guid PlayerId;
    FixedPoint Power;
    int Stars = 0, AscensionTier = 0;
};
BOOST_DESCRIBE_STRUCT(PlayerCombatant, (Combatant), (PlayerId, Power, Stars, AscensionTier))

struct ProgressionResult {
    std::shared_ptr<PlayerCombatant> Combatant;
    std::vector<std::shared_ptr<PlayerResource>> AffectedResources;
};
BOOST_DESCRIBE_STRUCT(ProgressionResult, (), (Combatant, AffectedResources))

struct PlayerTeam : IdItemBase<Guid> {
    Guid PlayerId;
    std::vector<Guid> CombatantIds; // in team order
};
BOOST_DESCRIBE_STRUCT(PlayerTeam, (IdItemBase<Guid>), (PlayerId, CombatantIds))

struct PlayerTeamConfig {
    static constexpr const char* ConfigKey = "PlayerTeamConfig";
    std::vector<Guid> DefaultCharacterIds; // of a new player; the first one is the avatar
};
BOOST_DESCRIBE_STRUCT(PlayerTeamConfig, (), (DefaultCharacterIds))

} // namespace Korvane::Model
