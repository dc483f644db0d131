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
    return end + (echo > 0 && !loops ? echoDelay * Echoes : 0);
}

/// The wave at a phase from 0 to 1.
static float Oscillator(Wave wave, float phase) {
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

/// A one-pole low-pass filter.
struct LowPassFilter {
    float coefficient, value = 0;
    LowPassFilter(float frequency, int rate)
        : coefficient(1 - std::exp(-2 * std::numbers::pi_v<float> * std::min(frequency, rate / 3.f) / rate)) {}
    float operator()(float in) { return value += coefficient * (in - value); }
};

/// The sample buffer of one stereo channel.
class Channel {
public:
    Channel(std::size_t samples, bool wraps) : _samples(samples), _wraps(wraps) {}

    void Add(std::size_t at, float sample) {
        if (_wraps)
            _samples[at % _samples.size()] += sample;
        else if (at < _samples.size())
            _samples[at] += sample;
    }

    void AddNote(const SoundLine& line, float volume, double at, double length, float pitch, int rate) {
        const auto first = std::size_t(std::lround(at * rate)), held = std::size_t(length * rate);
        const auto total = held + std::size_t(line.release * rate);
        const float slide = std::exp2(line.slide / 12 / float(held));
        const float decay = line.halfLife > 0 ? std::exp2(-1 / (line.halfLife * rate)) : 1;
        LowPassFilter lowPass(line.cutoff > 0 ? line.cutoff : rate, rate), noiseFilter(pitch * 4, rate);
        // Compensates for the loudness that the noise filter removes.
        const float gain =
            volume *
            (line.wave == Wave::Noise ? std::sqrt(0.3f * (2 - noiseFilter.coefficient) / noiseFilter.coefficient) : 1);
        float phase = 0, level = 1;
        for (std::size_t i = 0; i < total; ++i) {
            const float tone = line.wave == Wave::Noise ? noiseFilter(Noise()) : Oscillator(line.wave, phase);
            const float attackGain = std::min(1.f, float(i) / (line.attack * rate + 1));
            const float releaseGain = i < held ? 1 : 1 - float(i - held) / float(total - held);
            Add(first + i, lowPass(tone) * gain * level * attackGain * releaseGain);
            phase += pitch / rate;
            phase -= std::floor(phase);
            level *= decay;
            if (i < held) pitch *= slide;
        }
    }

    const std::vector<float>& samples() const { return _samples; }

private:
    float Noise() {
        _noiseState ^= _noiseState << 13;
        _noiseState ^= _noiseState >> 17;
        _noiseState ^= _noiseState << 5;
        return float(std::int32_t(_noiseState)) / 2147483648.f;
    }
    std::vector<float> _samples;
    bool _wraps;
    std::uint32_t _noiseState = 0x2545F491;
};

std::vector<std::int16_t> Sound::Render(int rate) const {
    const double total = length();
    const auto samples = std::size_t(std::lround(total * rate));
    constexpr double Rounding = 1e-6; // keeps rounding from adding a repetition
    std::array<Channel, 2> channels{Channel(samples, loops), Channel(samples, loops)};
    for (const auto& line : lines) {
        double steps = 0;
        const auto chords = Parse(line.notes, steps);
        const double duration = line.step * steps;
        for (double start = line.at; start < total - Rounding && duration > 0; start += duration) {
            for (const auto& chord : chords)
                for (const float pitch : chord.pitches)
                    for (int channel = 0; channel < 2; ++channel) {
                        const float side = channel == 0 ? -1 : 1;
                        channels[channel].AddNote(line, line.volume * std::min(1.f, 1 + side * line.pan),
                                                  start + chord.start * line.step, chord.length * line.step,
                                                  pitch * std::exp2(side * line.detune / 24), rate);
                    }
            if (!loops) break;
        }
    }
    const auto dry = channels;
    for (int tap = 1; tap <= Echoes && echo > 0; ++tap)
        for (int channel = 0; channel < 2; ++channel)
            for (std::size_t i = 0; i < samples; ++i) // echoes alternate sides
                channels[channel].Add(i + std::size_t(tap * echoDelay * rate),
                                      dry[(channel + tap) % 2].samples()[i] * std::pow(echo, float(tap)));
    std::vector<std::int16_t> result(samples * 2);
    for (std::size_t i = 0; i < result.size(); ++i)
        result[i] = std::int16_t(std::tanh(channels[i % 2].samples()[i / 2]) * 32000);
    return result;
}

} // namespace Engine
