#pragma once
#include "client/foundation/objects/GameObjectPool.h"
#include "client/widgets/indicators/DefaultProgressBar.h"
#include "model/resources/Resource.h"

namespace Korvane::Client {
class ICharacterIconLoader;
class ICharacterService;
class IResourceFacade;
struct HeroCollectionListItemAssets;

/// Hero tokens won from a gacha.
struct GachaReward {
    int AmountRewardedTokens = 0;
    std::shared_ptr<const Model::Resource> TokenResource;

    Model::ResourceQuantity ToResourceQuantity() const { return {TokenResource->Id, AmountRewardedTokens}; }
};

/// A pooled row with one `GachaReward`, and the hero's progress towards the next star: `parts/gachas/ResultRow`.
class GachaResultLootPresenter : public Component, public IPoolable {
public:
    void Construct(const ICharacterService& characters, IResourceFacade& resources, ICharacterIconLoader& icons);
    /// Called once, by the pool.
    void Initialize(std::shared_ptr<const HeroCollectionListItemAssets> itemAssets) {
        _itemAssets = std::move(itemAssets);
    }
    /// Logs an error and keeps what it shows when the tokens are no hero's.
    void Initialize(const GachaReward& gachaReward);

    const std::string& CharacterName() const { return _characterTokenName->text; }
    BOOST_DESCRIBE_CLASS(GachaResultLootPresenter, (Component), (), (),
                         (_characterTokenName, _rewardTokens, _currentTokensBar, _background, _photo))

private:
    Routine LoadPhoto(std::string assetId);

    const ICharacterService* _characterService = nullptr;
    IResourceFacade* _resourceFacade = nullptr;
    ICharacterIconLoader* _characterIconLoader = nullptr;
    std::shared_ptr<const HeroCollectionListItemAssets> _itemAssets;

    Ref<Label> _characterTokenName, _rewardTokens;
    Ref<DefaultProgressBar> _currentTokensBar;
    Ref<Image> _background, _photo;
    RoutineHandle _photoLoading;
};

} // namespace Korvane::Client
