#pragma once
#include "engine/frame/Routine.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// `parts/DoubleTapGuard`: an invisible cover that goes away after a moment. A screen puts it last, over the place of
/// the button that opens the screen, so that the second half of a double tap presses nothing.
class DoubleTapGuard : public Component {
    void Enabled() override { Start(Expire()); }
    Routine Expire();
    BOOST_DESCRIBE_CLASS(DoubleTapGuard, (Component), (), (), ())
};

} // namespace Korvane::Client
