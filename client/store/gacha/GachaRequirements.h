#pragma once
#include "client/services/gacha/GachaService.h"

namespace Korvane::Model {
class UnlockRequirementsDispatcher;
} // namespace Korvane::Model

namespace Korvane::Client {

class DungeonService;
class IPlayerProfileService;

/// Which gachas the player may draw from.
class GachaRequirements {
public:
    GachaRequirements(const Model::UnlockRequirementsDispatcher& requirements, IPlayerProfileService& profile,
                      const DungeonService& dungeons)
        : _requirements(requirements), _profile(profile), _dungeons(dungeons) {}

    /// What a locked gacha tells the player; none for an open one.
    std::optional<std::string> GetLockText(const Model::Gacha& gacha) const;

private:
    const Model::UnlockRequirementsDispatcher& _requirements;
    IPlayerProfileService& _profile;
    const DungeonService& _dungeons;
};

} // namespace Korvane::Client
