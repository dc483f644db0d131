#include "app/LocalGatewayOptions.h"
#include "client/foundation/assets/AssetPathProviders.h"
#include "client/platform/VantorSettings.h"
#include "engine/device/Folders.h"

namespace Korvane {
using Engine::Folders;

Sandbox::GatewayOptions LocalGatewayOptions() {
    Sandbox::GatewayOptions options{.dataFolder = Folders::Installed("sandbox/data")};
    const auto source = Client::VantorSettingsLoader().Load()->AssetSource;
    if (source == Client::AssetSource::Packaged)
        options.contentFolder = Folders::Packaged();
    else if (source == Client::AssetSource::Remote)
        options.assetFolder = Client::LocalAssetPathProvider::DefaultFolder();
    return options;
}

} // namespace Korvane
