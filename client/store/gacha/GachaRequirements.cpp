/*
 * Turns an unmet gacha requirement into the text shown on the lock.
 */
#include "client/store/gacha/GachaRequirements.h"
#include "client/services/dungeons/DungeonService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "model/map/Unlocking.h"

namespace Korvane::Client {

std::optional<std::string> GachaRequirements::GetLockText(const Gacha& gacha) const {
    // An empty result from Verify means that the gacha is open.
    if (_requirements.Verify(gacha.Requirement, _profile.Model().Player().Id).empty()) return std::nullopt;
    // A dungeon that is found gives its name; a failed lookup gives the plain "Locked".
    const auto dungeon = _dungeons.Find(gacha.Requirement->DungeonPlayed.value_or(""));
    return dungeon ? "Win \"" + dungeon->Blueprint->Name + "\"" : "Locked";
}

} // namespace Korvane::Client
