#pragma once
#include "client/platform/analytics/Events.h"

namespace Korvane::Client {
class IAnalyticsAdapter;
struct GlobalStateService;

class LevelStateAnalytics : public ILevelStateAnalytics {
public:
    LevelStateAnalytics(IAnalyticsAdapter& analytics, const GlobalStateService& globalState)
        : _analytics(analytics), _globalState(globalState) {}

    void LogLevelStarted(bool autoEnabled) override;
    void LogLevelFinished(bool autoEnabled, LevelStateEventOutCome outcome, std::optional<int> heroesSurvived) override;

private:
    LevelStateEvent Create(bool autoEnabled) const;
    IAnalyticsAdapter& _analytics;
    const GlobalStateService& _globalState;
};

/// For who has just switched the automatic battle on or off.
AutoPlayToggleEvent CreateAutoPlayToggleEvent();

} // namespace Korvane::Client
