#pragma once
#include <any>
#include <functional>
#include <map>
#include <string>

namespace Korvane::Client {

/// Decides which sounds a game event plays. Throws when the arguments are not of its type.
using AudioHandler = std::function<void(const std::any& args)>;

/// The handlers that `IAudioWrapper::PostEventArgs` calls. A part of the world, filled by `InstallAudio`.
struct AudioEventHandlers {
    std::map<std::string, AudioHandler> ByEventName;
};

} // namespace Korvane::Client
