#include "engine/frame/FrameSteps.h"
#include "engine/frame/World.h"

namespace Engine {

/// The order of a frame's steps.
void World::Frame(double seconds) {
    AdvanceTime(seconds);
    DeliverInput(*this);
    StepFixed();
    Ticked();
    CallComponents(&Component::Updated);
    AdvanceTweens(*this);
    AdvanceRoutines(*this);
    _queue.RunAll();
    AdvanceAnimations(*this);
    CallComponents(&Component::LateUpdated);
    LayOut();
    DrawingBegins();
    Draw(*this);
    ResumeEndOfFrameRoutines(*this);
    FlushDestroyed();
    FinishSceneLoads();
}

} // namespace Engine
