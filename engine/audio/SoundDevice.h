#pragma once
#include "common/tasks/Task.h"
#include "engine/audio/Sound.h"
#include <map>

struct Mix_Chunk;

namespace Engine {

using namespace Common;

/// The audio output. Sounds are synthesized on a worker on first use.
class SoundDevice {
public:
    /// Null if the machine has no audio device.
    static std::unique_ptr<SoundDevice> Open();
    ~SoundDevice();

    /// Starts synthesizing the sound if necessary. Returns whether it is ready.
    bool Prepare(const std::shared_ptr<const Sound>& sound);
    /// Plays a prepared sound. Returns its channel, or nothing if all channels are busy.
    std::optional<int> Play(const std::shared_ptr<const Sound>& sound);
    void SetChannel(int channel, float volume, float pan, bool paused);
    /// Frees a channel. Without `halt` its sound plays to the end. A loop's samples are freed when no channel plays it,
    /// because music is large.
    void Release(int channel, bool halt);

private:
    SoundDevice(int rate) : _rate(rate) {}
    struct Rendered {
        std::shared_ptr<std::vector<std::int16_t>> samples;
        Task<> task;
        Mix_Chunk* chunk = nullptr;
    };
    int _rate;
    std::array<std::shared_ptr<const Sound>, 32> _channels; // the sound on each channel; null: free
    std::map<std::shared_ptr<const Sound>, Rendered> _rendered;
};

} // namespace Engine
