#pragma once
#include "sandbox/Player.h"

namespace Korvane::Sandbox {

/// One level up, if the player's experience suffices.
PlayerLevelingResult LevelUpPlayer(Player& player);
PlayerProfile RenamePlayer(Player& player, const std::string& name);

/// Of the player or a rival.
PublicPlayerProfile GetPublicProfile(const Player& player, const Guid& id);
/// Unknown ids are left out.
std::vector<PublicPlayerProfile> GetPublicProfiles(const Player& player, const std::vector<Guid>& ids);

} // namespace Korvane::Sandbox
