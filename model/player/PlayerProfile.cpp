#include "model/player/PlayerProfile.h"
#include "common/tasks/Clock.h"

namespace Korvane::Model {

DateTime GetLocalTime(const PlayerProfile& player, DateTime now) {
    return (now + std::chrono::minutes(player.UtcOffset)).WithKind(DateTime::Kind::Local);
}

bool OwnsBattlePass(const PlayerProfile& player, DateTime now) {
    return player.BattlePassSeason && *player.BattlePassSeason >= GetLocalTime(player, now).FirstOfMonth();
}

} // namespace Korvane::Model
