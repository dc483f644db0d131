#include "sandbox/server/Backend.h"
#include <random>

namespace Korvane::Sandbox {

Backend::Backend(GatewayOptions options)
    : Options(std::move(options)), Secret(Options.secret.empty() ? Guid::New().ToString() : Options.secret),
      Data(LoadGameData(Options.dataFolder, Options.extraData)),
      Players(*Data, Options.stateFile, [this] { return CreatePlayer(); }) {}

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
