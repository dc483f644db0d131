#pragma once
#include "engine/math/Math.h"
#include <array>
#include <cstdint>
#include <memory>
#include <mutex>
#include <span>
#include <vector>

namespace Engine {

/// A sound at `Mixer::Rate` or half of it.
struct Samples {
    std::vector<std::int16_t> values; // of two channels in turn, or of one for both sides
    bool mono = false;
    bool halfRate = false;

    std::size_t length() const { return values.size() / (mono ? 1 : 2) * (halfRate ? 2 : 1); } // in frames of the mixer
    vec2 at(std::size_t frame) const {
        return mono ? vec2(values[frame]) : vec2(values[2 * frame], values[2 * frame + 1]);
    }
};

/// Lowers the volume around peaks that would exceed full scale. It sees them before it plays them, which delays the
/// sound by 3 ms.
class Limiter {
public:
    vec2 Next(vec2 frame);

private:
    std::array<vec2, 128> _ahead{};
    std::size_t _next = 0, _hold = 0; // _hold: frames until no peak is ahead
    float _gain = 1, _target = 1, _step = 0;
};

/// Mixes what is playing. The main thread changes the voices while the device's thread takes the sound.
class Mixer {
public:
    static constexpr int Rate = 44100;

    struct Voice {
        std::shared_ptr<const Samples> samples;
        vec2 gain{1}; // left and right
        bool loops = false;
        bool paused = false;
        std::size_t position = 0; // in frames; in a loop it counts on
    };
    /// Returns the voice's id. It ends by itself, unless it loops. It may take over the position of another voice.
    int Add(Voice voice, int inStepWith = 0);
    /// These fade over the next block, because a jump in a wave is a click. A voice that has ended is ignored.
    void Change(int id, vec2 gain, bool paused);
    void Remove(int id);

    /// Fills the next block with stereo frames.
    void Mix(std::span<vec2> block);

private:
    struct Playing : Voice {
        int id;
        vec2 heard; // the gain at the end of the last block
        bool removed = false;
        bool ended() const { return removed ? heard == vec2(0) : !loops && position >= samples->length(); }
    };
    static void Add(std::span<vec2> block, Playing& voice);

    std::mutex _mutex;
    std::vector<Playing> _voices;
    int _lastId = 0;
    Limiter _limiter;
};

} // namespace Engine
