#pragma once
#include "client/foundation/objects/GameObjectPool.h"

namespace Korvane::Client {

/// Floats over a fighter, with health and shield.
class CharacterBar : public Component, public IPoolable {
    BOOST_DESCRIBE_CLASS(CharacterBar, (Component), (), (), ())
};

} // namespace Korvane::Client
