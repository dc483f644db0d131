#pragma once
#include "client/heroes/abilities/HeroScreenAbilityViews.h"
#include "client/heroes/collection/HeroCollectionListItem.h"
#include "client/heroes/collection/HeroCollectionListItemAssets.h"
#include "client/heroes/rewards/GachaResultLootPresenter.h"
#include "client/widgets/messages/TextMessage.h"
#include "client/widgets/shop/ShopItemView.h"

namespace Korvane::Client {

/// "Settings/MainSceneListItemPools": the object pools that the hub's screens share. A scene with such screens calls
/// `Initialize` when it starts and `Terminate` when it ends.
struct MainSceneListItemPoolInitializer : Asset {
    /// Pools that exist already are kept.
    void Initialize() const;
    /// The part of `Initialize` that a battle needs: one pool for each ability type, with its name as identifier.
    void AddAbilityViewPools() const;
    /// The pools of cards and ability views stay.
    void Terminate() const;

    const std::shared_ptr<const HeroCollectionListItemAssets>& GetHeroCollectionListItemAssets() const {
        return _itemAssets;
    }
    BOOST_DESCRIBE_CLASS(MainSceneListItemPoolInitializer, (Asset), (), (),
                         (_itemAssets, _itemPrefab, _activeAbilityViewPrefab, _landingAbilityViewPrefab,
                          _passiveAbilityViewPrefab, _shopItemViewPrefab, _textMessagePrefab,
                          _gachaResultLootPresenterPrefab))

private:
    std::shared_ptr<const HeroCollectionListItemAssets> _itemAssets;
    Template<HeroCollectionListItem> _itemPrefab;
    Template<HeroScreenAbilityViewBase> _activeAbilityViewPrefab, _landingAbilityViewPrefab, _passiveAbilityViewPrefab;
    Template<ShopItemView> _shopItemViewPrefab;
    Template<TextMessage> _textMessagePrefab;
    Template<GachaResultLootPresenter> _gachaResultLootPresenterPrefab;
};

} // namespace Korvane::Client
