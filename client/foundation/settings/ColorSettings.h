#pragma once
#include "client/foundation/assets/ResourceLoader.h"
#include "engine/render/textures/Sprite.h"
#include "model/heroes/Character.h"

namespace Korvane::Client {
using namespace Engine;

/// The palette of one hero colour.
struct ColorSettingsItem {
    std::string ColorName;
    Model::CharacterColor CharacterColor{};
    Color GraphicsColor, TextColor, CardColor, CardLightingColor, CardVfxColor;
    std::shared_ptr<const Sprite> Icon;
    BOOST_DESCRIBE_CLASS(ColorSettingsItem, (),
                         (ColorName, CharacterColor, GraphicsColor, TextColor, CardColor, CardLightingColor,
                          CardVfxColor, Icon),
                         (), ())
};

struct ColorSettings : Asset {
    struct ColorSettingsStar {
        Color Active, Disabled;
        BOOST_DESCRIBE_CLASS(ColorSettingsStar, (), (Active, Disabled), (), ())
    } Star;

    /// Null for a colour without an entry.
    const ColorSettingsItem* operator[](Model::CharacterColor characterColor) const;
    BOOST_DESCRIBE_CLASS(ColorSettings, (Asset), (Star), (), (_items))

private:
    std::vector<ColorSettingsItem> _items;
};

struct ColorSettingsLoader : ResourceLoader<const ColorSettings> {
    ColorSettingsLoader() : ResourceLoader("Settings/ColorSettings") {}
};

/// The badge that tells a colour also to those who can't see it. Null for a colour without an entry.
std::shared_ptr<const Sprite> GetColorSign(Model::CharacterColor characterColor);

} // namespace Korvane::Client
