#include "engine/frame/Steps.h"
#include "engine/frame/World.h"

namespace Engine {

/// The one order that everything relies on.
void World::Frame(double seconds) {
    PassTime(seconds);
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
    EndFrameOfRoutines(*this);
    Bury();
    EnterScenes();
}

} // namespace Engine
