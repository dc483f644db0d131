#pragma once
#include <array>
#include <string_view>

namespace Engine {

/// Turns a wave into a voice by the resonances of a mouth, which moves evenly from one vowel to the next.
class VocalTract {
public:
    static constexpr std::string_view Vowels = "aeioum"; // "m" hums with closed lips

    /// A mouth of size 1 is a man's. A smaller one sounds younger, a larger one like a giant's.
    VocalTract(std::string_view vowels, float size, int rate);
    /// The next sample. `progress` goes from 0 to 1 while the vowels are spoken.
    float operator()(float in, float progress);

private:
    std::string_view _vowels;
    float _size;
    int _rate;
    float _before = 0;
    std::array<std::array<float, 2>, 3> _last{}; // of each resonance, its last two samples
};

} // namespace Engine
