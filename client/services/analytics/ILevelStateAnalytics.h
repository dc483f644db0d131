/*
 * Reports the start and the end of a level, where only the end carries an outcome and a survivor
 * count.
 */
#pragma once
#include "common/json/Describe.h"
#include <optional>

namespace Korvane::Client {
using namespace Common;

enum class LevelStateEventOutCome { None, Win, Lose, Forfeit };
DESCRIBE_ENUM(LevelStateEventOutCome, None, Win, Lose, Forfeit)

class ILevelStateAnalytics {
public:
    virtual ~ILevelStateAnalytics() = default;
    virtual void LogLevelStarted(bool autoEnabled) = 0;
    // `heroesSurvived` may be empty when there is no count to report.
    virtual void LogLevelFinished(bool autoEnabled, LevelStateEventOutCome outcome,
                                  std::optional<int> heroesSurvived) = 0;
};

} // namespace Korvane::Client
