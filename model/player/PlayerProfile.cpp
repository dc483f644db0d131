#include "model/player/PlayerProfile.h"
#include "common/tasks/Clock.h"

namespace Korvane::Model {

DateTime GetLocalTime(const PlayerProfile& player) {
    return (DateTimeProvider::UtcNow() + std::chrono::minutes(player.UtcOffset)).WithKind(DateTime::Kind::Local);
}

bool OwnsBattlePass(const PlayerProfile& player) {
    return player.BattlePassSeason && *player.BattlePassSeason >= GetLocalTime(player).FirstOfMonth();
}

} // namespace Korvane::Model
