#pragma once
#include "common/tasks/Task.h"
#include "engine/audio/Sound.h"
#include <map>

struct Mix_Chunk;

namespace Engine {

using namespace Common;

/// The loudspeaker. Sounds are made on a worker when they are first needed.
class SoundDevice {
public:
    /// None when the machine has none.
    static std::unique_ptr<SoundDevice> Open();
    ~SoundDevice();

    /// Returns whether the sound is made, and begins with it.
    bool Make(const std::shared_ptr<const Sound>& sound);
    /// Starts one that is made. Returns its channel, or none when too many play.
    std::optional<int> Play(const std::shared_ptr<const Sound>& sound);
    void Change(int channel, float volume, float pan, bool paused);
    /// Gives a channel back. Unless it is cut off, its sound comes to its end. A loop that nobody plays any more is
    /// forgotten, for music is large.
    void Leave(int channel, bool cut);

private:
    SoundDevice(int rate) : _rate(rate) {}
    struct Made {
        std::shared_ptr<std::vector<std::int16_t>> samples;
        Task<> task;
        Mix_Chunk* chunk = nullptr;
    };
    int _rate;
    std::array<std::shared_ptr<const Sound>, 32> _taken; // by the sounds they play
    std::map<std::shared_ptr<const Sound>, Made> _made;
};

} // namespace Engine
