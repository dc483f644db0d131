#pragma once

/// The steps of a frame that other parts of the engine take. `Frame.cpp` calls them in order; each stands with what it
/// moves, and keeps its state in `World::Part`.
namespace Engine {

class World;

void DeliverInput(World& world);       // pointer, touches, keys
void AdvanceTweens(World& world);      // on game time
void AdvanceRoutines(World& world);    // those whose wait is over
void AdvanceAnimations(World& world);  // animators, timelines, cameras, particles
void LayOut();                         // rectangles of all canvases
void Draw(World& world);               // only where something is shown
void EndFrameOfRoutines(World& world); // those that wait for the end of the frame

} // namespace Engine
