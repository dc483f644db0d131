/*
 * Converts a device's UTC offset from seconds to whole quarter hours in minutes and rejects
 * results out of range.
 */
#include "model/platform/AppEnv.h"

namespace Korvane::Model {

int GetUtcOffsetInMinutes(const AppEnv& appEnv) {
    constexpr int FifteenMinutesInSeconds = 900, TwelveHoursInMinutes = 720, FourteenHoursInMinutes = 840;
    // Integer division drops the remainder toward zero: 20000 / 900 is 22, giving 330 minutes, and
    // -20000 gives -330.
    const int minutes = appEnv.UtcOffsetInSeconds / FifteenMinutesInSeconds * 15;
    if (minutes < -TwelveHoursInMinutes || minutes > FourteenHoursInMinutes)
        throw ArgumentException("Invalid UTC offset.", "appEnv");
    return minutes;
}

} // namespace Korvane::Model
