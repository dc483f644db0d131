#pragma once
#include "client/foundation/messages/Messages.h"
#include "client/foundation/messages/TinyMessengerService.h"
#include "client/foundation/tasks/ExponentialBackoffCalculator.h"
#include "client/platform/VantorService.h"
#include "client/platform/VantorSettings.h"
#include "client/platform/adapters/BillingAdapter.h"
#include "common/tasks/Clock.h"
#include "engine/frame/World.h"
#include "tests/common/TempFolder.h"
#include <gmock/gmock.h>

namespace Korvane::Sandbox {
class LocalGateway;
}

namespace Korvane::Client {

/// A world that finds what an earlier one has kept.
struct InstalledWorld : Engine::World {
    explicit InstalledWorld(const TempFolder& data);
};

/// One run of the app, as far as the platform sees it.
struct PlatformRun {
    PlatformRun(ManualClock& clock, const TempFolder& data, const Sandbox::LocalGateway& gateway);

    void Frame();
    template <class T> T Await(const Task<T>& task) {
        for (int frames = 0; !task.done() && frames < 10'000; ++frames) Frame();
        return task.Result();
    }

    static VantorSettings SettingsFor(const Sandbox::LocalGateway& gateway);

    ManualClock& clock;
    VantorSettings settings;
    const ExponentialBackoffCalculator backoff;
    TinyMessengerService messenger;
    std::vector<std::string> loadingTexts;
    const Subscription listening = messenger.Subscribe<LoadingEventMessage>(
        [this](const LoadingEventMessage& message) { loadingTexts.push_back(message.LoadingText); });
    VantorService vantor{settings, backoff, messenger};
    BillingAdapter billing{vantor};
    InstalledWorld world; // the services outlive it
};

/// An installation of the app, and time that is moved by hand. A failure in the log that is not taken fails the test.
struct PlatformTest : testing::Test {
    ErrorLogCapture failures;
    ManualClock clock{DateTime(2030, 1, 1)};
    const ClockScope programClock{clock};
    const TempFolder data;

    ~PlatformTest() override { EXPECT_THAT(failures.Take(), testing::IsEmpty()); }
};

} // namespace Korvane::Client
