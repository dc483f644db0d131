#pragma once
#include "common/tasks/Task.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// Makes its object's button ignore taps for a moment after it first appears. For a button that comes up where the one
/// that opened its screen stood, so that a double tap doesn't press both.
class ButtonDelay : public Component {
    void Created() override { IgnoreFirstTaps(); }
    Task<> IgnoreFirstTaps();
    BOOST_DESCRIBE_CLASS(ButtonDelay, (Component), (), (), ())
};

} // namespace Korvane::Client
