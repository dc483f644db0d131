#include "gateway/RequiredConfigs.h"
#include "combat_engine/hybrid/HybridCombatConfig.h"
#include "common/data/ConfigHandler.h"
#include "common/lists/Lists.h"
#include "model/heroes/ProgressionConfigs.h"
#include "model/player/PlayerProfile.h"
#include "model/resources/Resource.h"

namespace Korvane::Gateway {
using namespace Model;

template <IConfig T> static void VerifyConfig(const std::vector<std::shared_ptr<const ConfigItem>>& items) {
    const std::string key = T::ConfigKey;
    const auto item = FindOrNull(items, key, &ConfigItem::Id);
    const auto document = item ? item->Document() : json::value();
    if (!document.is_object() || document.get_object().empty())
        throw FormatException("The game data lacks the configuration " + key + ".");
    T read;
    ReadJson(document, read, JsonLocation{.strict = false});
}

void VerifyConfigs(const std::vector<std::shared_ptr<const ConfigItem>>& items) {
    VerifyConfig<PlayerLevelingConfig>(items);
    VerifyConfig<PlayerResourceConfig>(items);
    VerifyConfig<LevelingConfig>(items);
    VerifyConfig<StarRatingConfig>(items);
    VerifyConfig<AscensionConfig>(items);
    VerifyConfig<UnlockingConfig>(items);
    VerifyConfig<Combat::Hybrid::HybridCombatConfig>(items);
}

} // namespace Korvane::Gateway
