#pragma once
#include "client/foundation/Model.h"
#include "client/foundation/state/ChangingValue.h"
#include "model/heroes/Combatant.h"

namespace Korvane::Client {

/// A character's definition and, once unlocked, the player's progress with that hero.
class CharacterModel {
public:
    static constexpr int MaxStarRank = 7;

    CharacterModel(std::shared_ptr<const Character> blueprint, std::shared_ptr<Model::PlayerCombatant> combatant)
        : Blueprint(std::move(blueprint)), PlayerCombatant(std::move(combatant)) {}

    const std::shared_ptr<const Character> Blueprint;
    /// Null while the hero is locked.
    ObservableValue<std::shared_ptr<Model::PlayerCombatant>> PlayerCombatant;

    bool IsUnlocked() const { return PlayerCombatant.Value() != nullptr; }
    bool IsHero() const { return Blueprint->HeroAttributes.has_value(); }
};

using CharacterModels = std::vector<std::shared_ptr<CharacterModel>>;

/// The rest of the first tag that starts with "Team_"; empty if there is none.
std::string GetTeamTag(const CharacterModel& character);

} // namespace Korvane::Client
