/*
 * Takes hero cards from a pool, arranges them in a grid and gives them back in Terminate. Sorting
 * and filtering work on the cards already present, and a filter then refits the container. Filling
 * appends, so call Terminate before filling the list anew, or heroes get a second card.
 */
#include "client/heroes/collection/HeroCollectionList.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/heroes/collection/HeroCollectionListItem.h"
#include "common/lists/Lists.h"

namespace Korvane::Client {

void HeroCollectionList::Terminate() {
    // Subscriptions end first, so that a card reused elsewhere no longer reports its clicks here.
    _itemSubscriptions.clear();
    // The decorations were copied onto the cards and would otherwise travel with them into the
    // pool.
    for (const auto& decoration : std::exchange(_decorations, {}))
        if (decoration) decoration->Destroy();
    ReturnAllPoolables(std::exchange(_items, {}));
}

void HeroCollectionList::UpdateAndShowHeroes(const CharacterModels& heroes) {
    for (const auto& hero : heroes) {
        const auto item = _gameObjectPoolService->GetObject<HeroCollectionListItem>("", _itemsContainer);
        if (!item) throw InvalidOperationException("There is no pool of hero cards.");
        _items.push_back(item);
        item->Show(hero);
        if (_itemDecoration) {
            _decorations.push_back(Copy(*_itemDecoration, item->object()));
            _decorations.back()->SetFirstSibling();
        }
        if (_itemClicked) _itemSubscriptions.push_back(item->Clicked.Subscribe(_itemClicked));
    }
    UpdateContainer();
}

void HeroCollectionList::Sort(const CharacterModels& orderedHeroes) const {
    std::size_t position = 0;
    // A hero without a card uses up no position: if B has none in A, B, C, then A gets 0 and C
    // gets 1.
    for (const auto& hero : orderedHeroes)
        if (const auto item = FindOrNull(_items, hero, [](const auto& each) { return each->CharacterModel; }))
            item->object().SetSiblingIndex(position++);
}

void HeroCollectionList::ShowAllHeroes() const {
    for (const auto& item : _items) item->object().SetActive(true);
    UpdateContainer();
}

void HeroCollectionList::ShowSelectHeroes(const CharacterModels& heroes) const {
    for (const auto& item : _items) item->object().SetActive(IndexOf(heroes, item->CharacterModel) >= 0);
    UpdateContainer();
}

void HeroCollectionList::HideHeroes(const CharacterModels& heroes) const {
    // Other cards keep their state, so this narrows an earlier filter instead of replacing it.
    for (const auto& item : _items)
        if (IndexOf(heroes, item->CharacterModel) >= 0) item->Hide();
    UpdateContainer();
}

void HeroCollectionList::UpdateContainer() const {
    const int visible = std::ranges::count_if(_items, [](const auto& item) { return item->object().active(); });
    // Rounds up: 7 visible cards in 2 rows give (7 + 2 - 1) / 2 = 4 columns. The lower bound of 1
    // prevents a division by zero.
    const int rows = std::max(_numerOfRows, 1), columns = (visible + rows - 1) / rows;
    _itemsContainer->SetSize(0, (_gridLayout->cell.x + _gridLayout->spacing.x) * columns + 2 * _gridLayout->padding.x);
    _emptyListInfo->SetActive(visible == 0);
}

} // namespace Korvane::Client
