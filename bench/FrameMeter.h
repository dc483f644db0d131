#pragma once
#include "bench/Report.h"
#include "tests/Player.h"
#include <chrono>

/// Defines a benchmark that is played once and reports figures of its own into `state`.
#define SCENARIO(name)                                                                                                 \
    static void Play##name(benchmark::State& state);                                                                   \
    static const auto registered##name = Engine::RegisterScenario(#name, Play##name);                                  \
    static void Play##name(benchmark::State& state)

namespace Engine {

bool RegisterScenario(const std::string& name, std::function<void(benchmark::State&)> play);

/// From now on every frame is drawn, through SDL's offscreen driver. Call it before the game starts, as the app does.
void OpenWindow(int height = 720);

/// Measures the frames that a player runs while it exists. They come at the game's own rate, so workers have the time
/// between them that they have in the game, and each lasts until the driver has finished drawing it: unlike in
/// the game, two frames never overlap.
/// With `KORVANE_TRACE_FRAMES` in the environment it prints each frame.
class FrameMeter {
public:
    explicit FrameMeter(Player& player);
    ~FrameMeter();
    FrameMeter(const FrameMeter&) = delete;

    /// "Own work" is all of the main thread's processor time: update, layout, draw lists, vertices, and recording and
    /// submitting the commands. "Render thread" is the processor time of executing them in the driver, which without a
    /// graphics card includes vertex shading and binning. "Whole frame" is the wall time of both and of the drawing.
    void ReportAverages(benchmark::State& state) const;
    /// And how many frames were shown without something whose raster was late, how many kept the last picture to avoid
    /// that, for how long, how many had a shader variant that was not warmed up, and how long all took.
    void ReportLongestFrame(benchmark::State& state) const;
    /// For frames in which nothing happens, which must not allocate. The average includes those in which a
    /// countdown changes its text.
    void ReportIdleAllocations(benchmark::State& state) const;

private:
    struct Sample {
        double ownMs, renderThreadMs, wholeMs, allocations, drawCalls, lateDraws, keepsPicture, coldVariants;
        double sincePictureMs; // from the previous one that was shown; 0 if none is
    };
    void RunFrame(double seconds);
    double Average(double Sample::* figure) const;
    double Maximum(double Sample::* figure) const;

    Player& _player;
    std::vector<Sample> _samples;
    std::chrono::steady_clock::time_point _due;
    const std::chrono::steady_clock::time_point _begin = std::chrono::steady_clock::now();
    std::chrono::steady_clock::time_point _pictureShown = _begin;
};

/// Reports the average frame of all that `play` runs.
void MeasureFrames(benchmark::State& state, Player& player, const std::function<void()>& play);
/// Reports the average frame of two seconds without input.
void MeasureIdleFrames(benchmark::State& state, Player& player);
/// Holds the draw calls that were reported to their budget.
void ReportDrawCallBudget(benchmark::State& state);
/// Reports the longest of the frames that `play` runs.
void MeasureLongestFrame(benchmark::State& state, Player& player, const std::function<void()>& play);
/// Calls `open` within a frame, and reports the longest frame from there until `seconds` later.
void MeasureOpening(benchmark::State& state, Player& player, std::function<void()> open, double seconds = 1.5);

} // namespace Engine
