#pragma once
#include "client/foundation/Model.h"
#include "model/abilities/Ability.h"
#include "model/heroes/Character.h"

namespace Korvane::Client {
class ICharacterService;

/// Throws an ArgumentOutOfRangeException for `Special`, whose id is among the active ones.
std::vector<Guid> GetAbilityIds(const Character& character, AbilityType abilityType);

/// The name that the player reads.
std::string ToPresentation(CharacterRace race);

/// The first word of the name, for where the whole does not fit.
std::string GetFirstName(const Character& character);

/// Finds the colour of the hero that an ability belongs to.
class HeroColorProvider {
public:
    explicit HeroColorProvider(ICharacterService& characterService) : _characterService(characterService) {}
    /// An owned hero's own colour, else its base colour. Throws an InvalidOperationException if no hero has the
    /// ability.
    CharacterColor GetHeroColor(const Guid& abilityId) const;

private:
    ICharacterService& _characterService;
};

} // namespace Korvane::Client
