#include "sandbox/server/Backend.h"
#include <cstdlib>
#include <random>

namespace Korvane::Sandbox {

/// The folder that the environment variable names comes before those of the options.
static std::vector<std::filesystem::path> ExtraData(const GatewayOptions& options) {
    auto folders = options.extraData;
    if (const auto* folder = std::getenv("KORVANE_EXTRA_DATA")) folders.insert(folders.begin(), folder);
    return folders;
}

Backend::Backend(GatewayOptions options)
    : Options(std::move(options)), Secret(Options.secret.empty() ? Guid::New().ToString() : Options.secret),
      Data(LoadGameData(Options.dataFolder, ExtraData(Options), Options.contentFolder)),
      Players(*Data, Options.stateFile, Options.clientFolder, [this] { return CreatePlayer(); }) {}

Player Backend::CreatePlayer() const {
    return Options.player.Create(*Data, Options.seed ? *Options.seed : int(std::random_device()()));
}

ChatChannel* Backend::FindChannel(const std::string& id) {
    const std::lock_guard lock(_mutex);
    const auto channel = _channels.find(id);
    return channel == _channels.end() ? nullptr : &channel->second;
}

void Backend::CreateChannel(const std::string& id) {
    const std::lock_guard lock(_mutex);
    _channels[id];
}

} // namespace Korvane::Sandbox
