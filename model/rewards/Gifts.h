#pragma once
#include "model/resources/Loot.h"

namespace Korvane::Model {

struct GiftRewards {
    std::vector<ResourceQuantity> Resources;
    std::string LootTableId;
};
BOOST_DESCRIBE_STRUCT(GiftRewards, (), (Resources, LootTableId))

struct DailyGift {
    int DelayInMinutes = 0; // after the gift before it; the first one: after midnight
    GiftRewards Rewards;
};
BOOST_DESCRIBE_STRUCT(DailyGift, (), (DelayInMinutes, Rewards))

struct DailyGiftsConfig {
    static constexpr const char* ConfigKey = "DailyGiftsConfig";
    std::vector<DailyGift> Gifts;
};
BOOST_DESCRIBE_STRUCT(DailyGiftsConfig, (), (Gifts))

struct GiftClaimedAt {
    DateTime Utc, Local; // Local: in the player's time zone
};
BOOST_DESCRIBE_STRUCT(GiftClaimedAt, (), (Utc, Local))

struct DailyGiftResult {
    Guid PlayerId;
    int Index = 0;
    GiftClaimedAt ClaimedAt;
    LootResults Loot;
};
BOOST_DESCRIBE_STRUCT(DailyGiftResult, (), (PlayerId, Index, ClaimedAt, Loot))

struct NewUserGiftResult {
    int Day = 0;
    LootResults Loot;
};
BOOST_DESCRIBE_STRUCT(NewUserGiftResult, (), (Day, Loot))

struct NewUserGiftClaim {
    Guid PlayerId;
    int Day = 0;
};
BOOST_DESCRIBE_STRUCT(NewUserGiftClaim, (), (PlayerId, Day))

} // namespace Korvane::Model
