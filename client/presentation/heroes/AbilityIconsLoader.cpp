/*
 * Loads a character's ability icons from its picture bundle and fits the list to its abilities.
 * The direct and the asynchronous load differ only in how they fetch the collection, and both end
 * in Select. One placeholder sprite, made in the constructor, is shared by all the lists.
 */
#include "client/presentation/heroes/AbilityIconsLoader.h"
#include "client/foundation/bundles/IAssetBundleService.h"
#include "client/presentation/heroes/BundleNames.h"
#include "client/presentation/heroes/CharacterExtensions.h"

namespace Korvane::Client {

static constexpr const char* AbilityIconsAssetId = "AbilityIcons";

const AbilityIcons& AbilityIconsCollection::operator[](AbilityType type) const {
    if (type == AbilityType::Active) return Actives;
    if (type == AbilityType::Passive) return Passives;
    if (type == AbilityType::Landing) return Landings;
    throw ArgumentOutOfRangeException("type");
}

AbilityIconsLoader::AbilityIconsLoader(IAssetBundleService& assetBundleService)
    : _assetBundleService(assetBundleService), _erroneousSprite(std::make_shared<Sprite>()) {
    _erroneousSprite->layers = {{.top = {1, 0, 1}}};
}

AbilityIcons AbilityIconsLoader::LoadAbilityIcons(const Character& character, AbilityType type) const {
    const auto collection = _assetBundleService.GetAssetFromBundle<const AbilityIconsCollection>(
        PictureBundleOf(character.AssetId, "characterBundleId"), AbilityIconsAssetId, true);
    return Select(collection.get(), character, type);
}

// Takes the character by value because it is read again after the wait, when a caller's object
// might be gone. The loader must outlive the task for the same reason.
Task<AbilityIcons> AbilityIconsLoader::LoadAbilityIconsAsync(Character character, AbilityType type) const {
    const auto collection = co_await _assetBundleService.GetAssetFromBundleAsync<const AbilityIconsCollection>(
        PictureBundleOf(character.AssetId, "characterBundleId"), AbilityIconsAssetId, true);
    co_return Select(collection.get(), character, type);
}

AbilityIcons AbilityIconsLoader::Select(const AbilityIconsCollection* collection, const Character& character,
                                        AbilityType type) const {
    // This copies the list, so the resizing below leaves the loaded asset unchanged.
    auto icons = collection ? (*collection)[type] : AbilityIcons();
    // With three ability ids, two icons are filled up with one placeholder, and of four icons the
    // last is dropped.
    icons.resize(GetAbilityIds(character, type).size(), _erroneousSprite);
    return icons;
}

} // namespace Korvane::Client
