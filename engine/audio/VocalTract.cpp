#include "engine/audio/VocalTract.h"
#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

namespace Engine {

/// The formants of each vowel, in Hertz.
static constexpr float Formants[VocalTract::Vowels.size()][3] = {
    {750, 1200, 2600}, {480, 1900, 2550}, {290, 2300, 3000}, {480, 850, 2500}, {320, 750, 2300}, {240, 1000, 2200}};

VocalTract::VocalTract(std::string_view vowels, float size, int rate) : _vowels(vowels), _size(size), _rate(rate) {}

float VocalTract::operator()(float in, float progress) {
    constexpr float Bandwidth = 130, LipCutoff = 500; // Hertz
    const float place = std::clamp(progress, 0.f, 1.f) * float(_vowels.size() - 1);
    const auto from = std::min(std::size_t(place), _vowels.size() - 1), to = std::min(from + 1, _vowels.size() - 1);
    const float share = place - float(from);
    const auto &before = Formants[Vowels.find(_vowels[from])], &after = Formants[Vowels.find(_vowels[to])];
    const float angle = 2 * std::numbers::pi_v<float> / float(_rate), decay = std::exp(-Bandwidth * angle / 2);
    const float low = std::exp(-LipCutoff * angle); // lips pass on high tones better
    in = (in - low * std::exchange(_before, in)) / (1 - low);
    for (std::size_t i = 0; i < _last.size(); ++i) {
        const float frequency = (before[i] + (after[i] - before[i]) * share) / _size;
        const float first = 2 * decay * std::cos(frequency * angle), second = -decay * decay;
        auto& [last, earlier] = _last[i];
        in = (1 - first - second) * in + first * last + second * earlier;
        earlier = std::exchange(last, in);
    }
    return in;
}

} // namespace Engine
