/*
 * Keeps an index into the categories, which both buttons move through `SetCurrent`.
 */
#include "client/heroes/abilities/HeroScreenAbilitiesTypeSelectionView.h"

namespace Korvane::Client {

void HeroScreenAbilitiesTypeSelectionView::Initialize() {
    SetCurrent(0);
    const auto count = _categories.size();
    Listen(_nextButton->Clicked, [this, count] { SetCurrent((_currentSelection + 1) % count); });
    // Adding `count` first keeps the unsigned index from passing below 0: with 3 categories, 0
    // leads to 2.
    Listen(_previousButton->Clicked, [this, count] { SetCurrent((_currentSelection + count - 1) % count); });
}

void HeroScreenAbilitiesTypeSelectionView::SetCurrent(std::size_t index) {
    // Throws for a bad index before anything changes.
    const auto& category = _categories.at(index);
    _currentSelection = index;
    SetTitle(category.Title);
    SelectionChanged(category.AbilityType);
}

} // namespace Korvane::Client
