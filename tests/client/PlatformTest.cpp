#include "tests/client/PlatformTest.h"
#include "engine/device/Folders.h"
#include "sandbox/LocalGateway.h"

namespace Korvane::Client {

InstalledWorld::InstalledWorld(const TempFolder& data) { Engine::Folders::SetData(data.path); }

PlatformRun::PlatformRun(ManualClock& clock, const TempFolder& data, const Sandbox::LocalGateway& gateway)
    : clock(clock), settings(SettingsFor(gateway)), world(data) {}

void PlatformRun::Frame() {
    MainQueue::Current().WaitForWorkers();
    clock.Advance(std::chrono::milliseconds(100));
    world.Frame(0.1);
}

VantorSettings PlatformRun::SettingsFor(const Sandbox::LocalGateway& gateway) {
    VantorSettings settings;
    settings.PublisherName = "Publisher";
    settings.ProductName = "Product";
    settings.IdentityServerAddress = gateway.PlatformAddress();
    settings.Secret = gateway.Secret();
    settings.IsLocalGateway = true;
    return settings;
}

} // namespace Korvane::Client
