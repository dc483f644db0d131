#include "engine/audio/Sound.h"
#include "common/json/Json.h"
#include "engine/audio/VocalTract.h"
#include <cmath>
#include <map>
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

static std::vector<std::string_view> Syllables(const SoundLine& line) {
    std::vector<std::string_view> syllables;
    for (const auto part : std::views::split(line.syllables, ' ')) {
        const std::string_view syllable(part);
        if (syllable.empty() || syllable.find_first_not_of(VocalTract::Vowels) != syllable.npos)
            throw ContentError("\"" + std::string(syllable) + "\" is no syllable of the letters \"" +
                               std::string(VocalTract::Vowels) + "\"");
        syllables.push_back(syllable);
    }
    return syllables;
}

constexpr int Echoes = 3;

void Sound::Loaded() {
    if (length() <= 0) throw ContentError("A sound needs notes");
}

double Sound::length() const {
    double end = 0, steps = 0;
    for (const auto& line : lines) {
        Parse(line.notes, steps);
        Syllables(line);
        end = std::max({end, line.until, line.at + line.step * steps + (loops ? 0 : line.release)});
    }
    return end + (echo > 0 && !loops ? echoDelay * Echoes : 0);
}

/// Rounds a wave's jump at phase 0, whose overtones would otherwise fold back as a rough noise. `step` is the phase of
/// a sample.
static float SmoothJump(float phase, float step) {
    const float before = (1 - phase) / step, after = phase / step; // samples
    return after < 1 ? -(1 - after) * (1 - after) : before < 1 ? (1 - before) * (1 - before) : 0;
}

/// The wave at a phase from 0 to 1.
static float Oscillator(Wave wave, float phase, float step) {
    switch (wave) {
    case Wave::Sine:
        return std::sin(phase * 2 * std::numbers::pi_v<float>);
    case Wave::Triangle:
        return 4 * std::abs(phase - 0.5f) - 1;
    case Wave::Square:
        return 0.6f * ((phase < 0.5f ? 1 : -1) + SmoothJump(phase, step) -
                       SmoothJump(phase < 0.5f ? phase + 0.5f : phase - 0.5f, step));
    default:
        return 0.7f * (2 * phase - 1 - SmoothJump(phase, step));
    }
}

/// A one-pole low-pass filter.
struct LowPassFilter {
    float coefficient, value = 0;
    LowPassFilter(float frequency, int rate) { Tune(frequency, rate); }
    void Tune(float frequency, int rate) {
        coefficient = 1 - std::exp(-2 * std::numbers::pi_v<float> * std::min(frequency, rate / 3.f) / rate);
    }
    float operator()(float in) { return value += coefficient * (in - value); }
};

/// Noise up to four times the pitch. It is as loud at any pitch.
class NoiseGenerator {
public:
    NoiseGenerator(unsigned seed, float pitch, int rate) : _state(seed), _filter(0, rate) { Tune(pitch, rate); }
    void Tune(float pitch, int rate) {
        _filter.Tune(pitch * 4, rate);
        _gain = std::sqrt(0.3f * (2 - _filter.coefficient) / _filter.coefficient);
    }
    float operator()() {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return _gain * _filter(float(std::int32_t(_state)) / 2147483648.f);
    }

private:
    std::uint32_t _state;
    LowPassFilter _filter;
    float _gain = 1;
};

/// All that tells notes of a line apart.
struct Note {
    float pitch;
    double length;  // in steps
    unsigned noise; // 0: none
    std::string_view syllable;
    auto operator<=>(const Note&) const = default;
};

static void Synthesize(const SoundLine& line, const Note& note, float detune, int rate, std::vector<float>& wave) {
    const auto held = std::size_t(note.length * line.step * rate);
    wave.resize(held + std::size_t(line.release * rate));
    const float attack = line.attack * rate + 1, release = float(wave.size() - held);
    float pitch = note.pitch * std::exp2(detune / 12);
    const float slide = std::exp2(line.slide / 12 / float(held));
    const float decay = line.halfLife > 0 ? std::exp2(-1 / (line.halfLife * rate)) : 1;
    const Wave shape = line.wave;
    LowPassFilter lowPass(line.cutoff > 0 ? line.cutoff : rate, rate);
    NoiseGenerator noise(note.noise, pitch, rate);
    VocalTract mouth(note.syllable, line.mouth, rate);
    float level = 1, phase = 0, step = pitch / rate;
    const float vibration = 2 * std::numbers::pi_v<float> * 6 / float(rate);
    for (std::size_t i = 0; i < wave.size(); ++i) {
        constexpr std::size_t TuningInterval = 32; // samples; short enough for a smooth slide
        if (shape == Wave::Noise && line.slide != 0 && i % TuningInterval == 0) noise.Tune(step * float(rate), rate);
        float tone = shape == Wave::Noise ? noise() : Oscillator(shape, phase, step);
        if (!note.syllable.empty()) tone = mouth(tone, float(i) / float(held));
        const float fade = std::min(1.f, i / attack) * (i < held ? 1 : 1 - (i - held) / release);
        wave[i] = lowPass(tone) * level * fade;
        phase += line.vibrato == 0 ? step : step * std::exp2(line.vibrato / 12 * std::sin(vibration * float(i)));
        phase -= phase >= 1;
        level *= decay;
        if (i < held) step *= slide;
    }
}

/// In a loop, what exceeds the end goes on at the start.
static void Add(std::vector<float>& channel, const std::vector<float>& wave, float gain, std::size_t at, bool loops) {
    for (std::size_t done = 0; done < wave.size();) {
        if (at >= channel.size() && !loops) return;
        at %= channel.size();
        const auto count = std::min(wave.size() - done, channel.size() - at);
        for (std::size_t i = 0; i < count; ++i) channel[at + i] += gain * wave[done + i];
        done += count;
        at += count;
    }
}

void Sound::AddLine(const SoundLine& line, Channels& channels, int rate) const {
    double steps = 0;
    std::map<Note, std::vector<double>> starts; // equal notes are synthesized once
    const auto syllables = Syllables(line);
    std::size_t index = 0;
    for (const auto& chord : Parse(line.notes, steps)) {
        const auto syllable = syllables.empty() ? "" : syllables[index++ % syllables.size()];
        for (const float pitch : chord.pitches) {
            const unsigned seed = line.wave == Wave::Noise ? unsigned(chord.start + pitch * 64) * 2654435761u | 1 : 0;
            starts[{pitch, chord.length, seed, syllable}].push_back(line.at + chord.start * line.step);
        }
    }
    const double duration = line.step * steps, rounding = 1e-6; // keeps rounding from adding a repetition
    const double end = line.until > 0 ? line.until : loops ? length() : line.at + duration;
    std::vector<float> wave;
    for (const auto& [note, times] : starts)
        for (int from = 0; from < 2; ++from) {
            const float side = from == 0 ? -1 : 1;
            if (from == 0 || line.detune != 0) Synthesize(line, note, side * line.detune / 2, rate, wave);
            for (int tap = 0; tap <= (echo > 0 ? Echoes : 0); ++tap) { // echoes alternate sides
                const float gain = line.volume * std::min(1.f, 1 + side * line.pan) * std::pow(echo, float(tap));
                for (const double time : times)
                    for (double later = 0; line.at + later < end - rounding && duration > 0; later += duration)
                        Add(channels[(from + tap) % 2], wave, gain,
                            std::size_t(std::lround((time + later + tap * echoDelay) * rate)), loops);
            }
        }
}

std::vector<std::int16_t> Sound::Render(int rate) const {
    const auto frames = std::size_t(std::lround(length() * rate));
    Channels channels{std::vector<float>(frames), std::vector<float>(frames)};
    for (const auto& line : lines) AddLine(line, channels, rate);
    std::vector<std::int16_t> result(2 * frames);
    for (std::size_t i = 0; i < result.size(); ++i) result[i] = std::int16_t(std::tanh(channels[i % 2][i / 2]) * 32000);
    return result;
}

} // namespace Engine
