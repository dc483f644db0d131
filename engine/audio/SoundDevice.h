#pragma once
#include "engine/audio/SampleCache.h"

namespace Engine {

/// Where sounds are played.
class SoundDevice {
public:
    /// The machine's audio output, or null if it has none.
    static std::unique_ptr<SoundDevice> Open();
    /// Without an output: the caller takes the sound from the mixer.
    SoundDevice() = default;
    ~SoundDevice();
    SoundDevice(const SoundDevice&) = delete;

    /// Opens the output again if it is lost, as when the sound server has restarted. Call it now and then.
    void Recover();

    SampleCache samples;
    Mixer mixer;

private:
    unsigned _output = 0;
};

} // namespace Engine
