#include "model/rewards/BattlePass.h"
#include "model/Repositories.h"
#include <algorithm>

namespace Korvane::Model {

DateTime StartDate(const BattlePassSeason& season) { return DateTime(season.Year, season.Month, 1); }

std::shared_ptr<const BattlePass> ByDate(const std::vector<std::shared_ptr<const BattlePass>>& passes, DateTime date) {
    const auto found = std::ranges::find_if(
        passes, [&](const auto& pass) { return StartDate(pass->ValidFor) == date.FirstOfMonth(); });
    return found == passes.end() ? nullptr : *found;
}

std::shared_ptr<const BattlePass> IReadOnlyBattlePassRepository::Get(DateTime date) const {
    return ByDate(GetAll(), date);
}

} // namespace Korvane::Model
