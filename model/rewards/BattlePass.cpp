#include "model/rewards/BattlePass.h"
#include "common/lists/Lists.h"
#include "model/Repositories.h"

namespace Korvane::Model {

DateTime StartDate(const BattlePassSeason& season) { return DateTime(season.Year, season.Month, 1); }

std::shared_ptr<const BattlePass> ByDate(const std::vector<std::shared_ptr<const BattlePass>>& passes, DateTime date) {
    return FindOrNull(passes, date.FirstOfMonth(), [](const auto& pass) { return StartDate(pass->ValidFor); });
}

std::shared_ptr<const BattlePass> IReadOnlyBattlePassRepository::Get(DateTime date) const {
    return ByDate(GetAll(), date);
}

} // namespace Korvane::Model
