#include "tests/Loudness.h"
#include "engine/audio/Mixer.h"
#include <algorithm>
#include <cmath>
#include <numeric>
#include <utility>

namespace Engine {

glm::dvec2 LoudnessMeter::Filter::operator()(glm::dvec2 in) {
    const auto out = b0 * in + b1 * in1 + b2 * in2 - a1 * out1 - a2 * out2;
    in2 = std::exchange(in1, in);
    out2 = std::exchange(out1, out);
    return out;
}

void LoudnessMeter::Add(std::span<const vec2> frames) {
    constexpr int Tenth = Mixer::Rate / 10;
    for (const auto& frame : frames) {
        if (_frames++ % Tenth == 0) _energies.push_back(0);
        const auto heard = _highPass(_shelf(frame));
        _energies.back() += dot(heard, heard) / Tenth;
    }
}

static double ToLufs(double energy) { return -0.691 + 10 * std::log10(energy + 1e-12); }

double LoudnessMeter::Maximum() const { return ToLufs(_energies.empty() ? 0 : std::ranges::max(_energies)); }

double LoudnessMeter::Average() const {
    constexpr double Silence = -70, Pause = -10; // in LUFS, and relative to the average with pauses
    std::vector<double> windows;                 // of 0.4 s, each a tenth later than the one before
    for (std::size_t i = 3; i < _energies.size(); ++i)
        windows.push_back((_energies[i - 3] + _energies[i - 2] + _energies[i - 1] + _energies[i]) / 4);
    const auto averageAbove = [&](double gate) {
        std::erase_if(windows, [=](double energy) { return ToLufs(energy) < gate; });
        return ToLufs(std::accumulate(windows.begin(), windows.end(), 0.) / std::max<std::size_t>(1, windows.size()));
    };
    return averageAbove(averageAbove(Silence) + Pause);
}

} // namespace Engine
