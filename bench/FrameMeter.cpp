/*
 * Runs a player's frames in real time, takes one sample for each and turns the samples into rows
 * of the benchmark table. A meter puts its own `RunFrame` into the player for as long as it
 * exists, so the frames that the player runs through it are measured. The functions for scenarios
 * build a meter, let the scenario play and then ask it for the figures. Scenarios are registered
 * as benchmarks of one iteration, and exceptions and failed test expectations become benchmark
 * errors.
 */
#include "bench/FrameMeter.h"
#include "bench/Allocations.h"
#include "common/tasks/MainQueue.h"
#include "engine/render/FramePacing.h"
#include "engine/render/RenderProfile.h"
#include "engine/render/Screen.h"
#include <SDL2/SDL_hints.h>
#include <fmt/format.h>
#include <thread>

namespace Engine {

using std::chrono::steady_clock;

static constexpr const char* DrawCalls = "draw calls, most";

bool RegisterScenario(const std::string& name, std::function<void(benchmark::State&)> play) {
    const auto run = [play](benchmark::State& state) {
        try {
            for (auto _ : state) play(state);
        } catch (const std::exception& error) {
            return state.SkipWithError(error.what());
        }
        // The fixtures report a tap that misses or a wait that times out as a test's failure.
        static int failuresSoFar = 0;
        // The count covers the whole process and adds up, so a scenario is judged by whether it
        // has changed since the previous check.
        const int failures = testing::UnitTest::GetInstance()->ad_hoc_test_result().total_part_count();
        if (std::exchange(failuresSoFar, failures) != failures) state.SkipWithError("the scenario went wrong");
    };
    return benchmark::RegisterBenchmark(name.c_str(), run)->Iterations(1);
}

void OpenWindow(int height) {
    // SDL reads the hint when its video starts, so it has to be set before the window is opened.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    Screen::Get().OpenWindow("Benchmark", {height * 16 / 9, height});
    Screen::Get().WarmUpShaders();
}

static double Milliseconds(std::chrono::nanoseconds time) { return time.count() / 1e6; }

FrameMeter::FrameMeter(Player& player) : _player(player) {
    // Drawing left over from earlier frames would otherwise count towards the first sample.
    Screen::Get().FinishDrawing();
    player.runFrame = [this](double seconds) { RunFrame(seconds); };
}

// The callback holds `this`, so it must not outlive the meter.
FrameMeter::~FrameMeter() { _player.runFrame = {}; }

void FrameMeter::RunFrame(double seconds) {
    std::this_thread::sleep_until(_due);
    // Clears the counts of the frame before, so that `profile` describes this one alone.
    auto& profile = RenderProfile::Get() = {};
    const auto renderThreadBefore = Screen::Get().RenderThreadTime();
    const auto begin = steady_clock::now();
    const auto threadBefore = ThreadTime();
    const auto allocationsBefore = AllocationCount();
    FramePacing::Get().BeginFrame(begin, false);
    // After a frame without a new picture the world runs again with no time passing, so animations
    // do not move on unseen.
    const bool standsStill = !_samples.empty() && _samples.back().keepsPicture; // as in `Screen::Run`
    _player.world.Frame(standsStill ? 0 : seconds);
    // Taken before the wait for the driver and before the sample is stored, so neither adds to the
    // processor time or the allocations.
    Sample sample{.ownMs = Milliseconds(ThreadTime() - threadBefore),
                  .allocations = double(AllocationCount() - allocationsBefore),
                  .drawCalls = double(Screen::Get().statistics().drawCalls),
                  .lateDraws = double(profile.lateDraws),
                  .keepsPicture = double(profile.pictures == 0),
                  .coldVariants = double(profile.coldVariants.size())};
    Screen::Get().FinishDrawing();
    const auto end = steady_clock::now();
    sample.wholeMs = Milliseconds(end - begin);
    sample.renderThreadMs = Milliseconds(Screen::Get().RenderThreadTime() - renderThreadBefore);
    // Frames without a picture leave this at 0 while the time adds up: if two of them lie between
    // pictures shown at 100 and 200 ms, the frame after them records 100.
    if (profile.pictures > 0) sample.sincePictureMs = Milliseconds(end - std::exchange(_pictureShown, end));
    _samples.push_back(sample);
    for (const auto& variant : profile.coldVariants) fmt::print(stderr, "Not warmed up: {}\n", variant);
    // Counted from the actual start, so a frame that takes too long delays the ones after it, and
    // no shorter gaps make up for it.
    _due = begin + std::chrono::microseconds(int(seconds * 1e6));
    if (std::getenv("KORVANE_TRACE_FRAMES"))
        fmt::print("frame {:3}: own {:6.2f} ms, render thread {:6.2f}, whole {:6.2f}, {:5} allocations, {:3} calls, "
                   "{} late\n",
                   _samples.size(), sample.ownMs, sample.renderThreadMs, sample.wholeMs, sample.allocations,
                   sample.drawCalls, sample.lateDraws);
}

double FrameMeter::Average(double Sample::* figure) const {
    double sum = 0;
    for (const auto& sample : _samples) sum += sample.*figure;
    return sum / _samples.size();
}

double FrameMeter::Maximum(double Sample::* figure) const {
    if (_samples.empty()) throw InvalidOperationException("No frame was measured.");
    return std::ranges::max(_samples, {}, figure).*figure;
}

void FrameMeter::ReportAverages(benchmark::State& state) const {
    const bool hasBudget = Screen::Get().size().y <= 720;
    Report(state, "own work (ms)", Average(&Sample::ownMs), 2);
    Report(state, "render thread (ms)", Average(&Sample::renderThreadMs));
    Report(state, "whole frame (ms)", Average(&Sample::wholeMs), hasBudget ? std::optional(25.) : std::nullopt);
    Report(state, DrawCalls, Maximum(&Sample::drawCalls));
}

void FrameMeter::ReportLongestFrame(benchmark::State& state) const {
    Report(state, "longest frame (ms)", Maximum(&Sample::wholeMs), 50);
    Report(state, "frames that lack a sprite",
           std::ranges::count_if(_samples, [](const Sample& each) { return each.lateDraws > 0; }), 0);
    Report(state, "frames that keep the last picture",
           std::ranges::count_if(_samples, [](const Sample& each) { return each.keepsPicture; }));
    Report(state, "longest time with one picture (ms)", Maximum(&Sample::sincePictureMs));
    Report(state, "seconds", Milliseconds(_pictureShown - _begin) / 1000);
    Report(state, "frames with a cold shader",
           std::ranges::count_if(_samples, [](const Sample& each) { return each.coldVariants > 0; }), 0);
}

void FrameMeter::ReportIdleAllocations(benchmark::State& state) const {
    auto samples = _samples;
    std::ranges::sort(samples, {}, &Sample::allocations);
    // With 60 samples this is the 31st smallest, so it stays 0 as long as at most 29 frames
    // allocate.
    Report(state, "allocations, median frame", samples.at(samples.size() / 2).allocations, 0);
    Report(state, "allocations, average", Average(&Sample::allocations));
}

void MeasureFrames(benchmark::State& state, Player& player, const std::function<void()>& play) {
    const FrameMeter meter(player);
    play();
    meter.ReportAverages(state);
}

void MeasureIdleFrames(benchmark::State& state, Player& player) {
    const FrameMeter meter(player);
    player.Wait(2);
    meter.ReportAverages(state);
    meter.ReportIdleAllocations(state);
}

// Reads the counter that `ReportAverages` stored, so it has to be called after that.
void ReportDrawCallBudget(benchmark::State& state) { Report(state, DrawCalls, state.counters[DrawCalls], 100); }

void MeasureLongestFrame(benchmark::State& state, Player& player, const std::function<void()>& play) {
    const FrameMeter meter(player);
    play();
    meter.ReportLongestFrame(state);
}

// The first meter only paces the frames while earlier content settles, and its samples are
// dropped. Its scope has to end before the next meter is made, because its destructor would clear
// the callback of that one.
void MeasureOpening(benchmark::State& state, Player& player, std::function<void()> open, double seconds) {
    {
        const FrameMeter realTime(player); // which the workers need
        player.WaitUntil("what was opened before is complete", [] {
            const auto statistics = Screen::Get().statistics();
            return statistics.missingRasters + statistics.coarseRasters == 0;
        });
        player.Wait(0.5); // until the picture is no longer held
    }
    MainQueue::Post(std::move(open));
    MeasureLongestFrame(state, player, [&] { player.Wait(seconds); });
}

} // namespace Engine
