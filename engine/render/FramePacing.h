#pragma once
#include "engine/frame/World.h"
#include <chrono>

namespace Engine {

/// Lets the frame loop fill the time between two drawn frames with frames that are not drawn. For a loading screen,
/// where each of many requests in a row would otherwise wait for the next frame. Drawing is then put off until the
/// rasters and the render thread are ready, so that no frame waits for them, and the gaps go to warming up shaders.
struct FramePacing {
    static FramePacing& Get() { return World::Get().Singleton<FramePacing>(); }
    bool runsExtraFrames() const { return World::Get().realTime < extraFramesUntil; }

    double extraFramesUntil = 0; // in the world's real time
    bool skipsDrawing = false;   // set by the loop, for the frame that is running
    std::chrono::steady_clock::time_point frameBegin;
};

} // namespace Engine
