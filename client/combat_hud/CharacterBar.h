#pragma once
#include "client/foundation/objects/GameObjectPool.h"

namespace Korvane::Client {

/// The health and shield bar above a combatant.
class CharacterBar : public Component, public IPoolable {
    BOOST_DESCRIBE_CLASS(CharacterBar, (Component), (), (), ())
};

} // namespace Korvane::Client
