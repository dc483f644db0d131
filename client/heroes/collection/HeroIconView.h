#pragma once
#include "client/foundation/objects/GameObjectPool.h"
#include "client/presentation/materials/MaterialProperties.h"
#include "client/presentation/materials/UiMaterialSplit.h"
#include "client/services/roster/CharacterModel.h"

namespace Korvane::Client {
class ICharacterIconLoader;
struct HeroCollectionListItemAssets;

/// A hero's portrait on the hero's colour, in the border of the rarity; grey while the hero is locked. It follows the
/// hero's changes. Template: `parts/heroes/HeroIcon`.
class HeroIconView : public Component, public IPoolable {
public:
    static constexpr const char* BackgroundTex = "_BackgroundTex";

    std::shared_ptr<Client::CharacterModel> CharacterModel; // the hero it shows, or null

    void Construct(ICharacterIconLoader& characterIconLoader) { _characterIconLoader = &characterIconLoader; }
    /// Call once, before `Show`.
    virtual void Initialize(std::shared_ptr<const HeroCollectionListItemAssets> assets);

    void Show(std::shared_ptr<Client::CharacterModel> model);
    void Hide() { object().SetActive(false); }
    virtual void UpdateItem();
    virtual void UpdateUnlockableState(bool isUnlockable, bool isLocked);

    void OnReturnedToPool() override;
    BOOST_DESCRIBE_CLASS(HeroIconView, (Component), (), (_burnMaterialProperties),
                         (_character, _border, _uiMaterialSplit))

protected:
    std::shared_ptr<const HeroCollectionListItemAssets> Assets;
    Ref<MaterialProperties> _burnMaterialProperties; // the grey share of the portrait, from 0 to 1

private:
    Task<> LoadPhoto(std::shared_ptr<Client::CharacterModel> hero);

    Ref<RawImage> _character;
    Ref<Image> _border;
    Ref<UiMaterialSplit> _uiMaterialSplit;
    ICharacterIconLoader* _characterIconLoader = nullptr;
    Subscription _heroChanged;
};

} // namespace Korvane::Client
