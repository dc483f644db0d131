/*
 * Describes as an asset which gacha a display shows, with its info text and a set of display
 * switches that are off by default.
 */
#pragma once
#include "engine/assets/Asset.h"
#include <string>

namespace Korvane::Client {

/// How a gacha is displayed.
struct GachaConfiguration : Engine::Asset {
    // The id is compared with the Id of each gacha's blueprint; without a match the display is
    // hidden.
    std::string GachaAssetId, InfoText;
    bool ShowSoftCurrencyInfoResource = false, ShowHardCurrencyInfoResource = false, EnableHeroTokens = false,
         ShowSoftCurrencyImageCost = false, ShowHardCurrencyImageCost = false;
    BOOST_DESCRIBE_CLASS(GachaConfiguration, (Engine::Asset),
                         (GachaAssetId, InfoText, ShowSoftCurrencyInfoResource, ShowHardCurrencyInfoResource,
                          EnableHeroTokens, ShowSoftCurrencyImageCost, ShowHardCurrencyImageCost),
                         (), ())
};

} // namespace Korvane::Client
