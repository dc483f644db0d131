#include "engine/audio/Sound.h"
#include "common/json/Json.h"
#include <cmath>
#include <numbers>
#include <ranges>

namespace Engine {

/// Notes that begin together.
struct Chord {
    double start, length;       // in steps
    std::vector<float> pitches; // Hertz
};

static float Pitch(std::string_view note) {
    static constexpr std::string_view names = "C D EF G A B";
    const auto name = note.empty() ? names.npos : names.find(note[0]);
    const bool sharp = note.size() > 1 && note[1] == '#', flat = note.size() > 1 && note[1] == 'b';
    const auto octave = note.substr(std::min<std::size_t>(note.size(), sharp || flat ? 2 : 1));
    if (name == names.npos || note[0] == ' ' || octave.size() != 1 || !std::isdigit(octave[0]))
        throw ContentError("\"" + std::string(note) + "\" is no note such as C4, Eb4 or F#4");
    const int semitones = int(name) + sharp - flat + 12 * (octave[0] - '0') - 57; // from A4
    return 440 * std::exp2(semitones / 12.f);
}

static std::vector<Chord> Parse(const std::string& notes, double& steps) {
    std::vector<Chord> chords;
    steps = 0;
    for (const auto part : std::views::split(notes, ' ')) {
        const std::string_view word(part);
        if (word.empty() || word == "|") continue;
        if (word == "-" && !chords.empty()) {
            chords.back().length = steps + 1 - chords.back().start;
        } else if (word != "." && word != "-") {
            chords.push_back({steps, 1, {}});
            for (const auto note : std::views::split(word, '+'))
                chords.back().pitches.push_back(Pitch(std::string_view(note)));
        }
        ++steps;
    }
    return chords;
}

void Sound::Loaded() { length(); }

constexpr int Echoes = 3;

double Sound::length() const {
    double end = 0, steps = 0;
    for (const auto& line : lines) {
        Parse(line.notes, steps);
        end = std::max(end, line.at + line.step * steps + (loops ? 0 : line.release));
    }
    return end + (echo > 0 && !loops ? echoAfter * Echoes : 0);
}

/// The wave at a phase from 0 to 1.
static float Shape(Wave wave, float phase) {
    switch (wave) {
    case Wave::Sine:
        return std::sin(phase * 2 * std::numbers::pi_v<float>);
    case Wave::Triangle:
        return 4 * std::abs(phase - 0.5f) - 1;
    case Wave::Square:
        return phase < 0.5f ? 0.6f : -0.6f;
    default:
        return (2 * phase - 1) * 0.7f;
    }
}

/// Lets through what lies below a frequency.
struct Muffler {
    float share, value = 0;
    Muffler(float frequency, int rate)
        : share(1 - std::exp(-2 * std::numbers::pi_v<float> * std::min(frequency, rate / 3.f) / rate)) {}
    float operator()(float in) { return value += share * (in - value); }
};

/// The samples of one ear.
class Ear {
public:
    Ear(std::size_t samples, bool wraps) : _samples(samples), _wraps(wraps) {}

    void Add(std::size_t at, float sample) {
        if (_wraps)
            _samples[at % _samples.size()] += sample;
        else if (at < _samples.size())
            _samples[at] += sample;
    }

    void AddNote(const SoundLine& line, float volume, double at, double length, float pitch, int rate) {
        const auto first = std::size_t(std::lround(at * rate)), held = std::size_t(length * rate);
        const auto whole = held + std::size_t(line.release * rate);
        const float slide = std::exp2(line.slide / 12 / float(held));
        const float fall = line.half > 0 ? std::exp2(-1 / (line.half * rate)) : 1;
        Muffler muffler(line.cut > 0 ? line.cut : rate, rate), dark(pitch * 4, rate);
        // Dark noise is as loud as bright noise.
        const float loud = volume * (line.wave == Wave::Noise ? std::sqrt(0.3f * (2 - dark.share) / dark.share) : 1);
        float phase = 0, level = 1;
        for (std::size_t i = 0; i < whole; ++i) {
            const float tone = line.wave == Wave::Noise ? dark(Noise()) : Shape(line.wave, phase);
            const float begins = std::min(1.f, float(i) / (line.attack * rate + 1));
            const float ends = i < held ? 1 : 1 - float(i - held) / float(whole - held);
            Add(first + i, muffler(tone) * loud * level * begins * ends);
            phase += pitch / rate;
            phase -= std::floor(phase);
            level *= fall;
            if (i < held) pitch *= slide;
        }
    }

    const std::vector<float>& samples() const { return _samples; }

private:
    float Noise() {
        _chance ^= _chance << 13;
        _chance ^= _chance >> 17;
        _chance ^= _chance << 5;
        return float(std::int32_t(_chance)) / 2147483648.f;
    }
    std::vector<float> _samples;
    bool _wraps;
    std::uint32_t _chance = 0x2545F491;
};

std::vector<std::int16_t> Sound::Render(int rate) const {
    const double whole = length();
    const auto samples = std::size_t(std::lround(whole * rate));
    constexpr double Rounding = 1e-6; // a line that fits so many times must not begin once more
    std::array<Ear, 2> ears{Ear(samples, loops), Ear(samples, loops)};
    for (const auto& line : lines) {
        double steps = 0;
        const auto chords = Parse(line.notes, steps);
        const double lasts = line.step * steps;
        for (double start = line.at; start < whole - Rounding && lasts > 0; start += lasts) {
            for (const auto& chord : chords)
                for (const float pitch : chord.pitches)
                    for (int ear = 0; ear < 2; ++ear) {
                        const float side = ear == 0 ? -1 : 1;
                        ears[ear].AddNote(line, line.volume * std::min(1.f, 1 + side * line.pan),
                                          start + chord.start * line.step, chord.length * line.step,
                                          pitch * std::exp2(side * line.wide / 24), rate);
                    }
            if (!loops) break;
        }
    }
    const auto dry = ears;
    for (int back = 1; back <= Echoes && echo > 0; ++back)
        for (int ear = 0; ear < 2; ++ear)
            for (std::size_t i = 0; i < samples; ++i) // from the other side each time
                ears[ear].Add(i + std::size_t(back * echoAfter * rate),
                              dry[(ear + back) % 2].samples()[i] * std::pow(echo, float(back)));
    std::vector<std::int16_t> result(samples * 2);
    for (std::size_t i = 0; i < result.size(); ++i)
        result[i] = std::int16_t(std::tanh(ears[i % 2].samples()[i / 2]) * 32000);
    return result;
}

} // namespace Engine
