#pragma once
#include "client/foundation/objects/GameObjectPool.h"

namespace Korvane::Client {

/// A number or word that rises from a fighter and is gone.
class CombatText : public Component, public IPoolable {
    BOOST_DESCRIBE_CLASS(CombatText, (Component), (), (), ())
};

} // namespace Korvane::Client
