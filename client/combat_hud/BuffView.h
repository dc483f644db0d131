#pragma once
#include "client/foundation/objects/GameObjectPool.h"

namespace Korvane::Client {

/// Tells of something that lasts: its picture, and for how many turns.
class BuffView : public Component, public IPoolable {
    BOOST_DESCRIBE_CLASS(BuffView, (Component), (), (), ())
};

} // namespace Korvane::Client
