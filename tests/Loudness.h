#pragma once
#include "engine/math/Math.h"
#include <span>
#include <vector>

namespace Engine {

/// Measures loudness as a listener perceives it, in LUFS (ITU-R BS.1770), of stereo frames at `Mixer::Rate`.
class LoudnessMeter {
public:
    void Add(std::span<const vec2> frames);
    /// Of the whole without its pauses.
    double Average() const;
    /// Of the loudest tenth of a second, to compare short sounds.
    double Maximum() const;

private:
    /// A filter of the second order.
    struct Filter {
        double b0, b1, b2, a1, a2;
        glm::dvec2 in1{0}, in2{0}, out1{0}, out2{0};
        glm::dvec2 operator()(glm::dvec2 in);
    };

    // High tones sound louder than low ones.
    Filter _shelf{1.530841230050348, -2.650979995154730, 1.169079079921587, -1.663655113256020, 0.712595428073225};
    Filter _highPass{1, -2, 1, -1.989169673629796, 0.989199015787039};
    std::vector<double> _energies; // of each tenth of a second
    int _frames = 0;
};

} // namespace Engine
