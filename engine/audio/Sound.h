#pragma once
#include "engine/assets/Asset.h"
#include "common/json/Describe.h"
#include <cstdint>
#include <vector>

namespace Engine {

enum class Wave { Sine, Triangle, Square, Saw, Noise };
DESCRIBE_ENUM(Wave, Sine, Triangle, Square, Saw, Noise)

/// One instrument and what it plays.
struct SoundLine {
    /// One after another: "C4 Eb4 F#4", "C4+E4+G4" together, "-" holds the last one on, "." is silent; "|" only helps
    /// to read. With noise the note says how bright it is.
    std::string notes = "C5";
    double step = 0.25; // seconds of each
    double at = 0;      // when the line begins
    Wave wave = Wave::Sine;
    float volume = 0.5f;
    float pan = 0;         // -1 is left, 1 right
    float attack = 0.005f; // seconds in which a note gets loud
    float half = 0;        // seconds in which it loses half of that; none: it keeps it
    float release = 0.05f; // seconds in which it dies away after its end
    float slide = 0;       // semitones by which each note slides on
    float wide = 0;        // semitones between the ears
    float cut = 0;         // Hertz above which it is muffled; none: nowhere
};
BOOST_DESCRIBE_STRUCT(SoundLine, (), (notes, step, at, wave, volume, pan, attack, half, release, slide, wide, cut))

/// A sound or a piece of music, written down. It becomes audible when it is first needed.
struct Sound : Asset {
    static constexpr const char* Folder = "sounds/";
    std::vector<SoundLine> lines; // played together; in a loop the shorter ones repeat
    bool loops = false;
    float echo = 0;          // how loud it comes back
    double echoAfter = 0.28; // seconds. In music it falls on the beat
    void Loaded() override;
    double length() const;

    /// Left and right by turns, so many pairs in a second.
    std::vector<std::int16_t> Render(int rate) const;
    BOOST_DESCRIBE_CLASS(Sound, (Asset), (lines, loops, echo, echoAfter), (), ())
};

} // namespace Engine
