/*
 * Shows a node's plays left, with separate colours and icons for some and for none.
 */
#include "client/map/daily_limit/DungeonDailyLimitView.h"

namespace Korvane::Client {

void DungeonDailyLimitView::SetDailyLimit(std::optional<int> value) {
    _dailyLimitObject->SetActive(value.has_value());
    // A value of 0 goes on and is shown as a number.
    if (!value) return;
    const bool hasAttempts = *value > 0;
    _dailyLimitText->text = std::to_string(*value);
    _dailyLimitText->color = hasAttempts ? _hasAttemptsColor : _noAttemptsColor;
    _dailyLimitIcon->sprite = hasAttempts ? _hasAttemptsIcon : _noAttemptsIcon;
}

} // namespace Korvane::Client
