/*
 * Orders the heroes by a composite key in which owned heroes come first, and sorts again on each
 * toggle.
 */
#include "client/heroes/collection/screen/HeroCollectionSorter.h"
#include "client/services/resources/IResourceFacade.h"

namespace Korvane::Client {

HeroCollectionSorter::HeroCollectionSorter(CharacterModels heroes, IResourceFacade& resourceFacade)
    : PlayerCharacters(std::move(heroes)), _resourceFacade(resourceFacade) {
    SortHeroes();
}

void HeroCollectionSorter::ToggleSorting() {
    _sortsByStars = !_sortsByStars;
    SortHeroes();
}

void HeroCollectionSorter::SortHeroes() {
    const auto key = [this](const std::shared_ptr<CharacterModel>& hero) {
        const auto& combatant = hero->PlayerCombatant.Value();
        // Fields are compared from left to right, the larger first. A hero with 3 stars and power
        // 100 leads one with 2 stars and power 900 when sorting by stars, and follows it when
        // sorting by power. A hero without a combatant counts as 0 stars, and then the token
        // balance decides.
        return std::tuple(hero->IsUnlocked(), combatant && _sortsByStars ? combatant->Stars : 0,
                          combatant ? combatant->Power : FixedPoint(),
                          _resourceFacade.Get(hero->Blueprint->HeroAttributes.value().TokenResourceId).Amount(),
                          _sortsByStars ? "" : hero->Blueprint->Name);
    };
    std::ranges::stable_sort(PlayerCharacters, std::greater(), key);
}

} // namespace Korvane::Client
