#pragma once
#include "engine/assets/Asset.h"

namespace Korvane::Client {

/// The thresholds of card gestures, in seconds.
struct CardsSettings : Engine::Asset {
    float LongTapThreshold = 0.1f;      // a longer press selects the card
    float SelectedCardTapThreshold = 1; // from then on, a release no longer plays it
    BOOST_DESCRIBE_CLASS(CardsSettings, (Engine::Asset), (LongTapThreshold, SelectedCardTapThreshold), (), ())
};

} // namespace Korvane::Client
