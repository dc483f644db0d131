#pragma once
#include "client/services/roster/CharacterModel.h"

namespace Korvane::Client {
class IResourceFacade;

/// Keeps heroes sorted by power or by stars, owned ones first.
class HeroCollectionSorter {
public:
    CharacterModels PlayerCharacters;

    /// Starts with power.
    HeroCollectionSorter(CharacterModels heroes, IResourceFacade& resourceFacade);
    const char* SortingText() const { return _sortsByStars ? "Stars" : "Power"; }
    void ToggleSorting();

private:
    void SortHeroes();

    IResourceFacade& _resourceFacade;
    bool _sortsByStars = false;
};

} // namespace Korvane::Client
