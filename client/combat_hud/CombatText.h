#pragma once
#include "client/foundation/objects/GameObjectPool.h"

namespace Korvane::Client {

/// Floating combat text above a combatant.
class CombatText : public Component, public IPoolable {
    BOOST_DESCRIBE_CLASS(CombatText, (Component), (), (), ())
};

} // namespace Korvane::Client
