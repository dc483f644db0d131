#include "client/presentation/heroes/CharacterExtensions.h"
#include "client/services/roster/ICharacterService.h"

namespace Korvane::Client {

std::vector<Guid> GetAbilityIds(const Character& character, AbilityType abilityType) {
    if (abilityType == AbilityType::Active) return character.ActiveAbilityIds;
    if (abilityType == AbilityType::Passive) return character.PassiveAbilityIds;
    if (abilityType != AbilityType::Landing) throw ArgumentOutOfRangeException("abilityType");
    return character.LandingAbilityId.IsEmpty() ? std::vector<Guid>() : std::vector{character.LandingAbilityId};
}

std::string ToPresentation(CharacterRace race) { return ToText(race); }

std::string GetFirstName(const Character& character) { return character.Name.substr(0, character.Name.find(' ')); }

CharacterColor HeroColorProvider::GetHeroColor(const Guid& abilityId) const {
    for (const auto& hero : _characterService.GetHeroes())
        for (const auto type : {AbilityType::Active, AbilityType::Passive, AbilityType::Landing})
            if (std::ranges::count(GetAbilityIds(*hero->Blueprint, type), abilityId))
                return hero->IsUnlocked() ? hero->PlayerCombatant.Value()->Color : hero->Blueprint->BaseColor;
    throw InvalidOperationException("No hero has the ability " + abilityId.ToString() + ".");
}

} // namespace Korvane::Client
