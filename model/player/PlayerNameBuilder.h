#pragma once
#include "model/Records.h"

namespace Korvane::Model {

/// Names players who have not chosen a name yet.
struct PlayerNameBuilder {
    /// A random name, "#" and six characters that belong to the player.
    static std::string Build(const Guid& profileId);
};

} // namespace Korvane::Model
