/*
 * Lists the sources that an event can give for a change, and describes them so that the converter
 * can send a source by name instead of by number.
 */
#pragma once
#include "common/json/Describe.h"

namespace Korvane::Client {
using namespace Common;

/// The cause of a balance change.
enum class AnalyticsEventSource {
    // Has the value 0, so a value-initialized Source{} means None.
    None,
    GachaShop,
    HeroUnlocking,
    MerchantShop,
    ScMysteryBox,
    HcMysteryBox,
    AbilityUpgrade,
    LevelComplete,
    HeroLevelUp,
    PlayerLevelUp,
    HeroRankUpgrade,
    HeroAscend,
    Shop,
    OfferPromotion,
    QuickLoot,
    DailyMegaQuest,
    DailyQuest,
    ResetDailyLimit,
    BattlePass,
    DailyGift
};
DESCRIBE_ENUM(AnalyticsEventSource, None, GachaShop, HeroUnlocking, MerchantShop, ScMysteryBox, HcMysteryBox,
              AbilityUpgrade, LevelComplete, HeroLevelUp, PlayerLevelUp, HeroRankUpgrade, HeroAscend, Shop,
              OfferPromotion, QuickLoot, DailyMegaQuest, DailyQuest, ResetDailyLimit, BattlePass, DailyGift)

} // namespace Korvane::Client
