#pragma once
#include "client/foundation/assets/ResourceLoader.h"
#include "engine/render/textures/Sprite.h"

namespace Korvane::Client {

/// How a status effect is explained to the player. In the description, {0} is the health that each turn takes or gives.
struct StatusEffectInfo {
    std::string AssetId, Name, Description;
    bool IsBuff = false;
    std::shared_ptr<const Engine::Sprite> Icon;
};
BOOST_DESCRIBE_STRUCT(StatusEffectInfo, (), (AssetId, Name, Description, IsBuff, Icon))

struct StatusEffectsSettings : Engine::Asset {
    std::vector<StatusEffectInfo> StatusEffects;
    BOOST_DESCRIBE_CLASS(StatusEffectsSettings, (Engine::Asset), (StatusEffects), (), ())
};

struct StatusEffectsSettingsLoader : ResourceLoader<const StatusEffectsSettings> {
    StatusEffectsSettingsLoader() : ResourceLoader("Settings/StatusEffectsSettings") {}
};

} // namespace Korvane::Client
