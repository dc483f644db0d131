#include "client/services/tutorial/FtueSteps.h"
#include <algorithm>

namespace Korvane::Client {

bool FtueStep::IsAt(Locations location) const {
    return std::ranges::any_of(ConditionList, [&](const FtueStepCondition& each) {
        return each.Condition == FtueCondition::Location && each.Value == Common::NameOf(location);
    });
}

bool FtueStep::HasCondition(FtueCondition condition) const {
    return std::ranges::find(ConditionList, condition, &FtueStepCondition::Condition) != ConditionList.end();
}

} // namespace Korvane::Client
