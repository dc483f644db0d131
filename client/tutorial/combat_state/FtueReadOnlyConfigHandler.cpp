/*
 * Fills a map with one default-built document per rule type and looks them up by key, checking the
 * type on the way.
 */
#include "client/tutorial/combat_state/FtueReadOnlyConfigHandler.h"
#include "model/heroes/ProgressionConfigs.h"
#include "model/heroes/StatsCalculator.h"
#include "model/player/PlayerProfile.h"
#include "model/resources/Resource.h"

namespace Korvane::Client {
using namespace Model;

template <class... Configs> void FtueReadOnlyConfigHandler::AddDefaults() {
    (_repository.emplace(Configs::ConfigKey, Document{typeid(Configs), std::make_shared<Configs>()}), ...);
}

FtueReadOnlyConfigHandler::FtueReadOnlyConfigHandler() {
    AddDefaults<PlayerResourceConfig, LevelingConfig, UnlockingConfig, StarRatingConfig, PlayerLevelingConfig,
                ShieldCalculationConfig, PowerCalculationConfig>();
}

std::shared_ptr<void> FtueReadOnlyConfigHandler::Find(const std::string& configKey, const Type& type) const {
    const auto found = _repository.find(configKey);
    // Null means that no document is stored, and the caller's default is used.
    if (found == _repository.end()) return nullptr;
    // The value is a void pointer, so this comparison is what stops a caller from reading one
    // document as another type.
    if (found->second.type != type.Id)
        throw InvalidCastException("The document \"" + configKey + "\" is of another type.");
    return found->second.value;
}

} // namespace Korvane::Client
