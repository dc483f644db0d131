#include "app/Play.h"
#include "client/foundation/start/CoreInstaller.h"
#include "client/platform/VantorSettings.h"
#include "engine/audio/SoundEngine.h"
#include "engine/device/Folders.h"
#include "engine/render/Screen.h"
#include "sandbox/LocalGateway.h"

namespace Korvane {

using namespace Engine;

void ConnectTo(const Sandbox::LocalGateway& gateway) {
    const auto settings = Client::VantorSettingsLoader().Load();
    settings->ServerAddress = gateway.Address();
    settings->IdentityServerAddress = gateway.PlatformAddress();
}

void Play(bool headless) {
    std::optional<Sandbox::LocalGateway> gateway; // it answers as long as the world asks
    World world;
    Client::RegisterClient();
    const auto folder = Folders::Data();
    Folders::SetData(folder / "client");
    if (Client::VantorSettingsLoader().Load()->ServerAddress.empty()) {
        gateway.emplace(Sandbox::GatewayOptions{.stateFile = folder / "gateway" / "player.json"});
        ConnectTo(*gateway);
    }
    auto& screen = Screen::Get();
    if (!headless) {
        screen.OpenWindow("Korvane", {1280, 720});
        SoundEngine::Get().OpenDevice();
    }
    Client::StartGame();
    screen.Run(world);
}

} // namespace Korvane
