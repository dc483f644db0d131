#include "gateway/RequiredConfigs.h"
#include "combat_engine/hybrid/HybridCombatConfig.h"
#include "common/data/ConfigHandler.h"
#include "common/lists/Lists.h"
#include "model/heroes/ProgressionConfigs.h"
#include "model/player/PlayerProfile.h"
#include "model/resources/Resource.h"
#include "model/rewards/DailyQuests.h"
#include "model/rewards/Gifts.h"
#include "model/store/Purchases.h"

namespace Korvane::Gateway {
using namespace Model;

using Items = std::vector<std::shared_ptr<const ConfigItem>>;

/// A missing document is fine: it reads as its defaults.
template <IConfig T> static void VerifyReadable(const Items& items) {
    const auto item = FindOrNull(items, std::string(T::ConfigKey), &ConfigItem::Id);
    if (!item) return;
    T read;
    ReadJson(item->Document(), read, JsonLocation{.strict = false});
}

template <IConfig T> static void VerifyComplete(const Items& items) {
    const std::string key = T::ConfigKey;
    const auto item = FindOrNull(items, key, &ConfigItem::Id);
    const auto document = item ? item->Document() : json::value();
    if (!document.is_object() || document.get_object().empty())
        throw FormatException("The game data lacks the configuration " + key + ".");
    VerifyReadable<T>(items);
}

void VerifyConfigs(const Items& items) {
    VerifyComplete<PlayerLevelingConfig>(items);
    VerifyComplete<PlayerResourceConfig>(items);
    VerifyComplete<LevelingConfig>(items);
    VerifyComplete<StarRatingConfig>(items);
    VerifyComplete<AscensionConfig>(items);
    VerifyComplete<Combat::Hybrid::HybridCombatConfig>(items);

    VerifyReadable<UnlockingConfig>(items);
    VerifyReadable<PurchaseConfig>(items);
    VerifyReadable<ResetDailyLimitConfig>(items);
    VerifyReadable<DailyGiftsConfig>(items);
    VerifyReadable<DailyQuestsConfig>(items);
}

} // namespace Korvane::Gateway
