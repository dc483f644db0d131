#pragma once
#include "engine/frame/World.h"
#include <chrono>
#include <optional>

namespace Engine {

/// Decides when the next frame runs, whether it is drawn, and whether its picture is shown.
///
/// A loading screen can fill the time between two drawn frames with frames that are not drawn, because each of many
/// requests in a row would otherwise wait for the next frame. Their gaps go to warming up shaders.
class FramePacing {
public:
    using Time = std::chrono::steady_clock::time_point;
    static FramePacing& Get() { return World::Get().Singleton<FramePacing>(); }

    double extraFramesUntil = 0; // in the world's real time
    bool runsExtraFrames() const { return World::Get().realTime < extraFramesUntil; }
    bool skipsDrawing = false; // of the frame that is running

    // ---- called by the frame loop
    void BeginFrame(Time now, bool rendererIsBusy);
    /// Whether the frame that is running leaves time before the next one that is drawn.
    bool hasSpareTime() const { return skipsDrawing && !_isDue; }
    /// Returns when the next frame begins.
    Time EndFrame(Time now);

    /// Nothing is shown in parts: while a picture lacks something, the last one stays, for a second at most. After that
    /// all are shown until one is complete again, so that something that changes all the time can't stop the game.
    bool mayKeepPicture(Time now) const;
    void PictureDrawn(bool isComplete, Time now);
    /// The next picture may take ten seconds. For the first one of the game, which takes that on a very busy machine.
    void KeepPictureUntilComplete() { _limit = std::chrono::seconds(10); }
    /// Game time then stands still, so that nothing is missed.
    bool keepsPicture(Time now) const { return _incompleteSince && mayKeepPicture(now); }
    /// How long the frame that is running may wait for its rasters.
    std::chrono::nanoseconds RasterWait(Time now) const;

private:
    static constexpr std::chrono::seconds DefaultLimit{1};
    Time _begin, _due;
    bool _isDue = false, _runsExtraFrames = false; // of the frame that is running
    std::optional<Time> _incompleteSince;
    std::chrono::seconds _limit = DefaultLimit; // for keeping a picture
};

} // namespace Engine
