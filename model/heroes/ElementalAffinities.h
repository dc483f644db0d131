#pragma once
#include "model/heroes/Character.h"

namespace Korvane::Model {

struct ElementalAffinity {
    CharacterColor StrongTo = CharacterColor::None, WeakTo = CharacterColor::None;
};

/// Which colour beats which.
struct ElementalAffinities {
    static ElementalAffinity Get(CharacterColor color);
};

} // namespace Korvane::Model
