#pragma once
#include "common/json/Describe.h"
#include "engine/assets/Asset.h"
#include <array>
#include <cstdint>
#include <vector>

namespace Engine {

enum class Wave { Sine, Triangle, Square, Saw, Noise };
DESCRIBE_ENUM(Wave, Sine, Triangle, Square, Saw, Noise)

/// One instrument and what it plays.
struct SoundLine {
    /// One token per step: "C4 Eb4 F#4" are notes, "C4+E4+G4" is a chord, "-" sustains, "." is a rest, and "|" is an
    /// ignored bar line. For noise, the note sets the filter frequency.
    std::string notes = "C5";
    double step = 0.25; // seconds per step
    double at = 0;      // start time in seconds
    double until = 0;   // end of its repetitions in seconds; 0: once, and in a loop to the end
    Wave wave = Wave::Sine;
    float volume = 0.5f;
    float pan = 0;         // -1 is left, 1 right
    float attack = 0.005f; // fade-in in seconds
    float halfLife = 0;    // seconds to decay to half the volume; 0: no decay
    float release = 0.05f; // fade-out in seconds after the note's end
    float slide = 0;       // pitch slide over each note, in semitones
    float detune = 0;      // semitones between the left and right channel
    float cutoff = 0;      // low-pass cutoff in Hertz; 0: none
    float vibrato = 0;     // semitones up and down, six times a second
    /// Makes it a voice: one token per note, such as "ma o", with the vowels through which it moves; see `VocalTract`.
    std::string syllables;
    float mouth = 1; // size of the singer's mouth
};
BOOST_DESCRIBE_STRUCT(SoundLine, (),
                      (notes, step, at, until, wave, volume, pan, attack, halfLife, release, slide, detune, cutoff,
                       vibrato, syllables, mouth))

/// A sound effect or piece of music as notes. It is synthesized on first use. Without an echo, a pan or a detuned line
/// it takes half the memory.
struct Sound : Asset {
    static constexpr const char* Folder = "sounds/";
    std::vector<SoundLine> lines; // played together
    bool loops = false;
    float echo = 0;          // gain of each echo
    double echoDelay = 0.28; // seconds; in music, a multiple of the step
    bool halfRate = false;   // takes half the memory and lacks the highest tones
    void Loaded() override;
    double length() const;

    /// Interleaved stereo samples at that sample rate.
    std::vector<std::int16_t> Render(int rate) const;
    BOOST_DESCRIBE_CLASS(Sound, (Asset), (lines, loops, echo, echoDelay, halfRate), (), ())

private:
    using Channels = std::array<std::vector<float>, 2>;
    void AddLine(const SoundLine& line, Channels& channels, int rate) const;
};

} // namespace Engine
