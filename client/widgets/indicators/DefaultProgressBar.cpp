#include "client/widgets/indicators/DefaultProgressBar.h"
#include <fmt/format.h>

namespace Korvane::Client {

void DefaultProgressBar::SetProgress(float value) {
    if (!(value >= _slider->minimum && value <= _slider->maximum))
        throw ArgumentException(fmt::format("Invalid slider value {0}", value), "value");
    _slider->Set(value);
}

void DefaultProgressBar::SetTokensPresentation(bool isMaxStarred, std::int64_t currentTokens,
                                               std::int64_t tokensNeeded) {
    SetProgress(isMaxStarred || currentTokens >= tokensNeeded ? 1 : float(currentTokens) / tokensNeeded);
    SetText(isMaxStarred ? "MAX" : fmt::format("{0}/{1}", currentTokens, tokensNeeded));
}

} // namespace Korvane::Client
