#pragma once
#include <stdlib.h>
#include <time.h>

namespace Common {

/// Moves the device to another time zone, in the notation of the TZ variable. Afterwards it is back in UTC.
struct TimeZoneScope {
    explicit TimeZoneScope(const char* zone) { Set(zone); }
    ~TimeZoneScope() { Set("UTC"); }

    void Set(const char* zone) const {
        setenv("TZ", zone, 1);
        tzset();
    }
};

} // namespace Common
