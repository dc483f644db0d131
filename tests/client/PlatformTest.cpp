#include "tests/client/PlatformTest.h"
#include "engine/device/Folders.h"

namespace Korvane::Client {

InstalledWorld::InstalledWorld(const TempFolder& data) { Engine::Folders::SetData(data.path); }

PlatformRun::PlatformRun(ManualClock& clock, const TempFolder& data, const std::string& address)
    : clock(clock), settings(SettingsFor(address)), world(data) {}

void PlatformRun::Frame() {
    MainQueue::Current().WaitForWorkers();
    clock.Advance(std::chrono::milliseconds(100));
    world.Frame(0.1);
}

VantorSettings PlatformRun::SettingsFor(const std::string& address) {
    VantorSettings settings;
    settings.PublisherName = "Publisher";
    settings.ProductName = "Product";
    settings.IdentityServerAddress = address;
    return settings;
}

} // namespace Korvane::Client
