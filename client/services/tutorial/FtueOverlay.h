#pragma once
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {

/// Shows the tutorial above all screens and executes its behaviours.
class FtueOverlay : public Engine::Component {
public:
    /// A hidden overlay goes on executing, but takes no input.
    virtual void SetVisible(bool isVisible) = 0;
    void Dispose() { object().Destroy(); }
};

} // namespace Korvane::Client
