#include "app/PackBundles.h"
#include "client/foundation/assets/AssetPathProviders.h"
#include "engine/assets/Bundle.h"
#include "engine/device/Folders.h"
#include "engine/frame/World.h"
#include <cstdio>

namespace Korvane {

void PackBundles() {
    const Engine::World world;
    const auto archives = Client::LocalAssetPathProvider::DefaultFolder();
    for (const auto& bundle : std::filesystem::directory_iterator(Engine::Folders::Packaged() / "bundles"))
        Engine::Bundle::Pack(bundle, archives / bundle.path().filename());
    std::printf("The bundles are in %s.\n", archives.c_str());
}

} // namespace Korvane
