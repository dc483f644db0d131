#pragma once
#include "client/services/roster/CharacterModel.h"
#include "engine/assets/Asset.h"
#include "engine/ui/Layout.h"

namespace Korvane::Client {
using namespace Engine;
class HeroCollectionListItem;
class IGameObjectPoolService;

/// A grid of pooled hero cards that grows to the right.
class HeroCollectionList : public Component {
public:
    using ItemClicked = std::function<void(const std::shared_ptr<CharacterModel>&)>;

    void Construct(IGameObjectPoolService& pools) { _gameObjectPoolService = &pools; }
    void Initialize(ItemClicked itemClicked) { _itemClicked = std::move(itemClicked); }
    /// Returns all cards to their pool.
    void Terminate();

    /// Appends a card for each hero. Throws an InvalidOperationException if the card pool is not registered.
    void UpdateAndShowHeroes(const CharacterModels& heroes);
    void Set(const CharacterModels& heroes) { UpdateAndShowHeroes(heroes); }
    /// Moves the cards of these heroes to the front, in this order.
    void Sort(const CharacterModels& orderedHeroes) const;

    void ShowAllHeroes() const;
    /// Shows these heroes' cards and hides the others.
    void ShowSelectHeroes(const CharacterModels& heroes) const;
    void HideHeroes(const CharacterModels& heroes) const;
    void Show(bool value) const { object().SetActive(value); }

    BOOST_DESCRIBE_CLASS(HeroCollectionList, (Component), (), (),
                         (_gridLayout, _itemsContainer, _emptyListInfo, _numerOfRows, _itemDecoration))

private:
    /// Fits the container and the empty-list info to the visible cards.
    void UpdateContainer() const;

    Ref<Grid> _gridLayout;
    Ref<SceneObject> _itemsContainer, _emptyListInfo;
    int _numerOfRows = 1;
    Template<SceneObject> _itemDecoration; // optional; each card carries a copy while it is in this list

    IGameObjectPoolService* _gameObjectPoolService = nullptr;
    ItemClicked _itemClicked;
    std::vector<Ref<HeroCollectionListItem>> _items;
    std::vector<Ref<SceneObject>> _decorations;
    std::vector<Subscription> _itemSubscriptions;
};

} // namespace Korvane::Client
