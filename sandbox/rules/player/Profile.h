#pragma once
#include "sandbox/Player.h"

namespace Korvane::Sandbox {

/// One level up, if the player's experience suffices.
PlayerLevelingResult LevelUpPlayer(Player& player);
PlayerProfile RenamePlayer(Player& player, const std::string& name);
/// What was stored while the machine's date was ahead counts from now on. Otherwise nothing would recharge and no
/// island open until then. A battle pass is the player's again if it was bought for this month.
void SettleDates(Player& player);

/// Gives the player at least the experience of the level, which may have become more with an update of the game.
void SettleExperience(Player& player);

/// Of the player or a rival.
PublicPlayerProfile GetPublicProfile(const Player& player, const Guid& id);
/// Unknown ids are left out.
std::vector<PublicPlayerProfile> GetPublicProfiles(const Player& player, const std::vector<Guid>& ids);

} // namespace Korvane::Sandbox
