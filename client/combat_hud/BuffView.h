#pragma once
#include "client/foundation/objects/GameObjectPool.h"

namespace Korvane::Client {

/// Shows a status effect's icon and remaining turns.
class BuffView : public Component, public IPoolable {
    BOOST_DESCRIBE_CLASS(BuffView, (Component), (), (), ())
};

} // namespace Korvane::Client
