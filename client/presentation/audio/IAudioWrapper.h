#pragma once
#include <string>

namespace Korvane::Client {

/// All sound of the game goes through here, by the names of its events. An event without a sound is silent.
class IAudioWrapper {
public:
    virtual ~IAudioWrapper() = default;
    virtual void PostEvent(const std::string& eventName) = 0;
};

struct AudioWrapper {
    static IAudioWrapper& Instance();
};

} // namespace Korvane::Client
