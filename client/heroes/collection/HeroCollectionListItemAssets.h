/*
 * Holds the sprites and colours that hero cards draw with, and the means to load them. The sprites
 * lie in private lists and are reached by colour or rarity. Cards hold the asset through a pointer
 * to const, so many can share one instance.
 */
#pragma once
#include "client/foundation/settings/ColorSettings.h"

namespace Korvane::Client {

/// The art of hero cards. A look-up without an entry gives null.
struct HeroCollectionListItemAssets : Asset {
    // The progress bar list uses this type through an alias, so a change here affects both lists.
    struct ItemBackground {
        Model::CharacterColor Color{};
        std::shared_ptr<const Sprite> Background;
        BOOST_DESCRIBE_CLASS(ItemBackground, (), (Color, Background), (), ())
    };
    using ProgressBarBackground = ItemBackground;
    struct RarityBackground {
        Model::HeroRarity Rarity{};
        std::shared_ptr<const Sprite> Border;
        BOOST_DESCRIBE_CLASS(RarityBackground, (), (Rarity, Border), (), ())
    };

    // Must be set, as cards dereference it to pick their text colour.
    std::shared_ptr<const Client::ColorSettings> ColorSettings;

    std::shared_ptr<const Sprite> GetItemBackground(Model::CharacterColor color) const;
    std::shared_ptr<const Sprite> GetProgressBarBackground(Model::CharacterColor color) const;
    std::shared_ptr<const Sprite> GetRarityBorder(Model::HeroRarity rarity) const;

    // Makes the private lists reachable for code that works through Boost.Describe; no method here
    // fills them.
    BOOST_DESCRIBE_CLASS(HeroCollectionListItemAssets, (Asset), (ColorSettings), (),
                         (_listItemBackgrounds, _progressBarBackgrounds, _rarityBorders))

private:
    std::vector<ItemBackground> _listItemBackgrounds;
    std::vector<ProgressBarBackground> _progressBarBackgrounds;
    std::vector<RarityBackground> _rarityBorders;
};

class IHeroCollectionListItemAssetLoader {
public:
    virtual ~IHeroCollectionListItemAssetLoader() = default;
    virtual std::shared_ptr<const HeroCollectionListItemAssets> Load() const = 0;
};

class HeroCollectionListItemAssetLoader : public IHeroCollectionListItemAssetLoader {
public:
    static constexpr const char* AssetPath = "Settings/HeroCollectionListItemAssets";
    std::shared_ptr<const HeroCollectionListItemAssets> Load() const override;
};

} // namespace Korvane::Client
