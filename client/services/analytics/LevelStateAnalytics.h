/*
 * Declares the level event and the class that fills and sends it. Start and finish share one event
 * type, so fields that only the finish knows keep their defaults at the start.
 */
#pragma once
#include "client/services/analytics/ILevelStateAnalytics.h"
#include <string>

namespace Korvane::Client {
class IAnalyticsAdapter;
struct GlobalStateService;

struct LevelStateEvent {
    std::string LevelType, LevelId, ZoneId;
    std::optional<bool> QuickPlay;
    bool AutoEnabled = false;
    std::string TeamInfo;
    // Stays `None` in a start event.
    LevelStateEventOutCome LevelOutCome{};
    std::optional<int> HeroSurvived;
    int CombatSpeed = 0;
};
// Reflection sees only the members named here, so a new field must be added to this list as well.
BOOST_DESCRIBE_STRUCT(LevelStateEvent, (),
                      (LevelType, LevelId, ZoneId, QuickPlay, AutoEnabled, TeamInfo, LevelOutCome, HeroSurvived,
                       CombatSpeed))

class LevelStateAnalytics : public ILevelStateAnalytics {
public:
    LevelStateAnalytics(IAnalyticsAdapter& analytics, const GlobalStateService& globalState)
        : _analytics(analytics), _globalState(globalState) {}

    void LogLevelStarted(bool autoEnabled) override;
    void LogLevelFinished(bool autoEnabled, LevelStateEventOutCome outcome, std::optional<int> heroesSurvived) override;

private:
    LevelStateEvent Create(bool autoEnabled) const;
    // Both references are borrowed and must outlive this object.
    IAnalyticsAdapter& _analytics;
    const GlobalStateService& _globalState;
};

} // namespace Korvane::Client
