#pragma once
#include <string>

namespace Korvane::Client {

/// All sound of the game goes through here, by the names of its events. An event without a sound is silent.
class IAudioWrapper {
public:
    virtual ~IAudioWrapper() = default;
    virtual void PostEvent(const std::string& eventName) = 0;
    /// Its events can be heard from now on. One that is missing or broken is logged.
    virtual void LoadBank(const std::string& bankName) = 0;
    /// Of "MasterVol", "MusicVol" or "SfxVol", from 0 to 1. It holds from now on, in later runs too.
    virtual void SetVolume(const std::string& key, float volume) = 0;
};

struct AudioWrapper {
    static IAudioWrapper& Instance();
};

} // namespace Korvane::Client
