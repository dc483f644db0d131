#pragma once

/// The frame steps that other engine modules implement. `Frame.cpp` calls them in order; each keeps its state in
/// `World::Singleton`.
namespace Engine {

class World;

void DeliverInput(World& world);             // pointer, touches, keys
void AdvanceTweens(World& world);            // on game time
void AdvanceRoutines(World& world);          // resumes those that are due
void AdvanceAnimations(World& world);        // animators, timelines, cameras
void LayOut();                               // rectangles of all canvases
void Draw(World& world);                     // only if there is a render target
void ResumeEndOfFrameRoutines(World& world); // those that wait for the end of the frame

} // namespace Engine
