#pragma once
#include "common/numbers/Guid.h"

namespace Korvane::Model {

/// Generates default names for players who have not chosen one.
struct PlayerNameBuilder {
    /// One of a few names, "#" and six characters. The same id always gets the same one.
    static std::string Build(const Common::Guid& profileId);
};

} // namespace Korvane::Model
