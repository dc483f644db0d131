#include "client/presentation/heroes/IconLoaders.h"
#include "client/foundation/bundles/IAssetBundleService.h"
#include "client/presentation/heroes/BundleNames.h"
#include "common/container/ServiceLocator.h"
#include "engine/assets/Resources.h"

namespace Korvane::Client {

static constexpr const char* IconAssetId = "Icon";
static constexpr const char* IconAvatarAssetId = "IconAvatar";
static constexpr const char* PortraitTextureId = "UI_CombatHUD_Texture_LandingSkill";

Task<std::shared_ptr<const Sprite>> CharacterIconLoader::LoadAsync(std::string assetBundleId) {
    co_return co_await _assetBundleService.GetAssetFromBundleAsync<const Sprite>(PictureBundleOf(assetBundleId),
                                                                                 IconAssetId, false);
}

Task<std::shared_ptr<const Sprite>> CachedCharacterIconLoader::LoadAsync(std::string assetBundleId) {
    if (const auto cached = _cache.find(assetBundleId); cached != _cache.end()) co_return cached->second;
    const auto icon = co_await _loader.LoadAsync(assetBundleId);
    co_return _cache[assetBundleId] = icon;
}

std::shared_ptr<const Sprite> CharacterAvatarIconLoader::Load(const std::string& assetBundleId) const {
    return _assetBundleService.GetAssetFromBundle<const Sprite>(PictureBundleOf(assetBundleId), IconAvatarAssetId,
                                                                false);
}

Task<std::shared_ptr<const Sprite>> CharacterAvatarIconLoader::LoadAsync(const std::string& assetBundleId) const {
    return _assetBundleService.GetAssetFromBundleAsync<const Sprite>(PictureBundleOf(assetBundleId), IconAvatarAssetId,
                                                                     false);
}

LandingAbilityTextureLoader::LandingAbilityTextureLoader()
    : _assetBundleService(ServiceLocator<IAssetBundleService>::Service()),
      _erroneousSprite(std::make_shared<Texture>(1, 1)) {
    _erroneousSprite->SetPixel(0, 0, {1, 0, 1});
    _erroneousSprite->Apply();
}

std::shared_ptr<const Texture>
LandingAbilityTextureLoader::LoadPortraitTexture(const std::string& characterBundleId) const {
    const auto portrait = _assetBundleService.GetAssetFromBundle<const Texture>(
        PictureBundleOf(characterBundleId, "characterBundleId"), PortraitTextureId, true);
    return portrait ? portrait : _erroneousSprite;
}

std::shared_ptr<const Sprite> StatusEffectsIconLoader::Load(const std::string& statusEffectId) const {
    return Resources::Load<const Sprite>("Combat/Effects/" + statusEffectId);
}

} // namespace Korvane::Client
