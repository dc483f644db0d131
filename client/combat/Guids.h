#pragma once
#include "common/numbers/Guid.h"

namespace Korvane::Client {

/// Fixed ids, whose first byte is their number. Not used by the app.
struct Guids {
    static Common::Guid Get(std::int64_t number) { return Common::AsGuid(number); }

    static inline const Common::Guid One = Get(1), Two = Get(2), Three = Get(3), Four = Get(4), Five = Get(5),
                                     Six = Get(6), Seven = Get(7), Eight = Get(8), Nine = Get(9), Ten = Get(10);
};

} // namespace Korvane::Client
