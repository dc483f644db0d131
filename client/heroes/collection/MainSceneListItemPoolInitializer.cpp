/*
 * Sets up the pools that cards, ability views, shop items, messages and loot rows come from. The
 * pool service must already be in the ServiceLocator.
 */
#include "client/heroes/collection/MainSceneListItemPoolInitializer.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "common/container/ServiceLocator.h"
#include "model/abilities/Ability.h"

namespace Korvane::Client {

void MainSceneListItemPoolInitializer::Initialize() const {
    constexpr int InitialCardCount = 5;
    auto& pools = ServiceLocator<IGameObjectPoolService>::Service();
    // The lambda captures the assets, not this object, so preparing a card does not depend on the
    // initializer.
    pools.AddPool(*_itemPrefab, "", InitialCardCount, [assets = _itemAssets](auto& card) { card.Initialize(assets); });
    AddAbilityViewPools();
    pools.AddPool(*_shopItemViewPrefab);
    pools.AddPool(*_textMessagePrefab);
    pools.AddPool(*_gachaResultLootPresenterPrefab, "", 0,
                  [assets = _itemAssets](auto& row) { row.Initialize(assets); });
}

void MainSceneListItemPoolInitializer::AddAbilityViewPools() const {
    // All three prefabs are passed as the same base type, so the ability type's text is what tells
    // their pools apart. Initialize is virtual and runs the version of the actual view. These
    // pools start with 0 views, the card pool with 5.
    const auto add = [](const HeroScreenAbilityViewBase& original, Model::AbilityType type) {
        ServiceLocator<IGameObjectPoolService>::Service().AddPool(original, ToText(type), 0,
                                                                  [](auto& view) { view.Initialize(); });
    };
    add(*_activeAbilityViewPrefab, Model::AbilityType::Active);
    add(*_landingAbilityViewPrefab, Model::AbilityType::Landing);
    add(*_passiveAbilityViewPrefab, Model::AbilityType::Passive);
}

void MainSceneListItemPoolInitializer::Terminate() const {
    auto& pools = ServiceLocator<IGameObjectPoolService>::Service();
    pools.RemovePool<HeroIconView>();
    pools.RemovePool<ShopItemView>();
    pools.RemovePool<TextMessage>();
    pools.RemovePool<GachaResultLootPresenter>();
}

} // namespace Korvane::Client
