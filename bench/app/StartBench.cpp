#include "app/Gallery.h"
#include "app/Play.h"
#include "bench/FrameMeter.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/tasks/ExponentialBackoffCalculator.h"
#include "client/platform/vantor/Dialogs.h"
#include "client/start/CoreInstaller.h"
#include "client/start/DebugStart.h"
#include "client/start/InitialLoadingScreen.h"
#include "common/container/ServiceLocator.h"
#include "engine/assets/Content.h"
#include "engine/device/Folders.h"
#include "engine/frame/World.h"
#include "engine/render/FramePacing.h"
#include "engine/render/RenderProfile.h"
#include "engine/render/Screen.h"
#include "sandbox/LocalGateway.h"
#include "tests/common/TempFolder.h"
#include "tools/Register.h"
#include <fmt/format.h>
#include <unistd.h>

using namespace Korvane;
using namespace Engine;

namespace {

/// Set for the process whose start is measured: the milliseconds that it waits before it signs in.
constexpr const char* BackoffVariable = "KORVANE_BENCH_BACKOFF";

struct FixedRandom : IRandom {
    int value;
    explicit FixedRandom(int value) : value(value) {}
    int Next(int, int) override { return value; }
    FixedPoint Next(FixedPoint, FixedPoint) override { return value; }
};

/// Seconds of a clock that all processes share.
double Now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

/// Runs the program until the uncovered hub has been drawn. Prints the time, and how many sprites were missing.
void PlayUntilTheHub(int backoffMilliseconds) {
    using namespace Client;
    constexpr double TimeLimit = 15; // seconds
    Subscription watch;
    Play(false, [&] {
        ServiceLocator<ExponentialBackoffCalculator>::Service() =
            ExponentialBackoffCalculator(std::make_shared<FixedRandom>(backoffMilliseconds));
        watch = World::Get().DrawingBegins.Subscribe([&world = World::Get(), &screen = Screen::Get()] {
            if (world.realTime > TimeLimit) screen.Close();
            if (FramePacing::Get().skipsDrawing || world.Find<InitialLoadingScreen>() ||
                !ServiceLocator<IUiService>::Service().GetById(UiId::MainScreen))
                return;
            const auto& profile = RenderProfile::Get() = {};
            screen.Present(world);
            screen.FinishDrawing();
            if (profile.pictures == 0) return;
            fmt::print("{} {}\n", Now(), profile.lateDraws);
            screen.Close();
        });
    });
}

struct Start {
    double seconds = 0;
    int missingSprites = 0;
};

/// In a new process, as a player starts the game: loading the libraries and the driver is a good part of it.
Start MeasureStart(const TempFolder& home, int backoffMilliseconds) {
    const auto command = fmt::format("{}={} XDG_DATA_HOME='{}' SDL_VIDEODRIVER=offscreen SDL_AUDIODRIVER=dummy "
                                     "exec /proc/{}/exe --benchmark_filter=WarmStart",
                                     BackoffVariable, backoffMilliseconds, home.path.string(), getpid());
    const double begin = Now();
    const std::unique_ptr<std::FILE, int (*)(std::FILE*)> output(popen(command.c_str(), "r"), pclose);
    Start start;
    if (!output || std::fscanf(output.get(), "%lf %d", &start.seconds, &start.missingSprites) != 2)
        throw Exception("The hub did not appear.");
    start.seconds -= begin;
    return start;
}

/// Leaves the files of a player who has been to the hub.
void Install(const TempFolder& home) {
    const auto folder = home.path / "korvane";
    Sandbox::LocalGateway({.stateFile = folder / "gateway" / "player.json"}); // without a player, the game starts anew
    {
        World world;
        Folders::SetData(folder / "client");
        Client::RegisterClient();
        Client::Vantor::TosDialog::Accept("en-US");
        Client::MarkTutorialDone();
    }
    MeasureStart(home, 0);
}

} // namespace

/// The start has two waits by design, which overlap: the loading screen stays for half a second, and the sign-in waits
/// for a random time of up to a second. Each figure is the whole start less the longer of the two.
SCENARIO(WarmStart) {
    if (const char* backoff = std::getenv(BackoffVariable)) return PlayUntilTheHub(std::stoi(backoff));
    constexpr double Budget = 0.5, MinimumLoadingScreen = 0.5;
    const TempFolder home;
    Install(home);
    int missingSprites = 0;
    for (const int backoff : {0, 500, 999}) {
        Start starts[5];
        for (auto& start : starts) {
            start = MeasureStart(home, backoff);
            missingSprites = std::max(missingSprites, start.missingSprites);
        }
        std::ranges::sort(starts, {}, &Start::seconds);
        const double median = starts[std::size(starts) / 2].seconds;
        Report(state, fmt::format("beside waits, {:3} ms backoff (s)", backoff),
               median - std::max(MinimumLoadingScreen, backoff / 1000.), Budget);
    }
    Report(state, "sprites missing at first, most", missingSprites);
}

/// Loads all content files into assets and templates.
static void ReadContent(benchmark::State& state) {
    for (auto _ : state) {
        World world;
        RegisterGallery();
        Tools::RegisterTools();
        Client::RegisterClient();
        auto& content = Content::Get();
        for (const auto& path : content.Files())
            if (path.find('/') != path.npos) content.ReadFile(path);
    }
}
BENCHMARK(ReadContent)->Unit(benchmark::kMillisecond);
