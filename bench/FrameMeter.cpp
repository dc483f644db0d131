#include "bench/FrameMeter.h"
#include "bench/Allocations.h"
#include "common/tasks/MainQueue.h"
#include "engine/render/Screen.h"
#include <SDL2/SDL_hints.h>
#include <ctime>
#include <fmt/format.h>
#include <thread>

namespace Engine {

using std::chrono::steady_clock;

bool RegisterScenario(const std::string& name, std::function<void(benchmark::State&)> play) {
    const auto run = [play](benchmark::State& state) {
        for (auto _ : state) play(state);
        // The fixtures report a tap that misses or a wait that times out as a test's failure.
        static int failuresSoFar = 0;
        const int failures = testing::UnitTest::GetInstance()->ad_hoc_test_result().total_part_count();
        if (std::exchange(failuresSoFar, failures) != failures) state.SkipWithError("the scenario went wrong");
    };
    return benchmark::RegisterBenchmark(name.c_str(), run)->Iterations(1);
}

void OpenWindow(int height) {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    Screen::Get().OpenWindow("Benchmark", {height * 16 / 9, height});
    Screen::Get().WarmUpShaders();
}

static double ThreadMilliseconds() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return time.tv_sec * 1e3 + time.tv_nsec / 1e6;
}

FrameMeter::FrameMeter(Player& player) : _player(player) {
    Screen::Get().FinishDrawing();
    player.runFrame = [this](double seconds) { RunFrame(seconds); };
}

FrameMeter::~FrameMeter() { _player.runFrame = {}; }

void FrameMeter::RunFrame(double seconds) {
    std::this_thread::sleep_until(_due);
    const auto begin = steady_clock::now();
    const double ownBefore = ThreadMilliseconds(), allocationsBefore = AllocationCount();
    _player.world.Frame(seconds);
    const double own = ThreadMilliseconds() - ownBefore, allocations = AllocationCount() - allocationsBefore;
    Screen::Get().FinishDrawing();
    const std::chrono::duration<double, std::milli> whole = steady_clock::now() - begin;
    _samples.push_back({own, whole.count(), allocations, double(Screen::Get().statistics().drawCalls)});
    _due = begin + std::chrono::microseconds(int(seconds * 1e6));
    if (std::getenv("KORVANE_TRACE_FRAMES"))
        fmt::print("frame {:3}: own {:6.2f} ms, whole {:6.2f} ms, {:5} allocations, {:3} draw calls\n", _samples.size(),
                   own, whole.count(), allocations, _samples.back().drawCalls);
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
    Report(state, "whole frame (ms)", Average(&Sample::wholeMs), hasBudget ? std::optional(25.) : std::nullopt);
    Report(state, "draw calls, most", Maximum(&Sample::drawCalls), 100);
}

void FrameMeter::ReportLongestFrame(benchmark::State& state) const {
    Report(state, "longest frame (ms)", Maximum(&Sample::wholeMs), 50);
}

void FrameMeter::ReportIdleAllocations(benchmark::State& state) const {
    Report(state, "allocations a frame", Average(&Sample::allocations), 0);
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

void MeasureLongestFrame(benchmark::State& state, Player& player, const std::function<void()>& play) {
    const FrameMeter meter(player);
    play();
    meter.ReportLongestFrame(state);
}

void MeasureOpening(benchmark::State& state, Player& player, std::function<void()> open, double seconds) {
    MainQueue::Post(std::move(open));
    MeasureLongestFrame(state, player, [&] { player.Wait(seconds); });
}

} // namespace Engine
