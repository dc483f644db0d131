/*
 * Finds hero card art by colour or rarity and loads the asset that holds it. Item and progress bar
 * backgrounds have the same entry type and share one search.
 */
#include "client/heroes/collection/HeroCollectionListItemAssets.h"

namespace Korvane::Client {

// The first entry with the colour wins, so a later duplicate has no effect. Null can also mean
// that the entry was found but has no sprite.
static std::shared_ptr<const Sprite>
FindBackground(const std::vector<HeroCollectionListItemAssets::ItemBackground>& backgrounds,
               Model::CharacterColor color) {
    const auto found = std::ranges::find(backgrounds, color, &HeroCollectionListItemAssets::ItemBackground::Color);
    return found == backgrounds.end() ? nullptr : found->Background;
}

std::shared_ptr<const Sprite> HeroCollectionListItemAssets::GetItemBackground(Model::CharacterColor color) const {
    return FindBackground(_listItemBackgrounds, color);
}

std::shared_ptr<const Sprite>
HeroCollectionListItemAssets::GetProgressBarBackground(Model::CharacterColor color) const {
    return FindBackground(_progressBarBackgrounds, color);
}

std::shared_ptr<const Sprite> HeroCollectionListItemAssets::GetRarityBorder(Model::HeroRarity rarity) const {
    const auto found = std::ranges::find(_rarityBorders, rarity, &RarityBackground::Rarity);
    return found == _rarityBorders.end() ? nullptr : found->Border;
}

std::shared_ptr<const HeroCollectionListItemAssets> HeroCollectionListItemAssetLoader::Load() const {
    // The path is fixed, so the asset must be stored under exactly this name.
    return Resources::Load<const HeroCollectionListItemAssets>(AssetPath);
}

} // namespace Korvane::Client
