/*
 * Works out how many segments a value is worth and paints a tick at each inner boundary.
 * GenerateTexture does the painting, and subclasses change the count and the right margin through
 * two virtual methods.
 */
#include "client/combat/hud/bars/SegmentGenerator.h"
#include "engine/render/textures/Texture.h"
#include <algorithm>
#include <cmath>

namespace Korvane::Client {
using namespace Engine;

void SegmentGenerator::GenerateTexture(std::span<const float> maxValues, Texture& strip, float valuePerSegment) const {
    // Ticks are OR-ed into the strip, so two values that share a pixel show both colours: red and
    // green give 0xFFFFFF00.
    static constexpr std::uint32_t Channels[] = {0xFFFF0000, 0xFF00FF00, 0xFF0000FF, 0xFF000000};
    const int width = strip.width(), margin = int(width * IgnorePercentage);
    const int rightLimit = HasRightMargin() ? width - margin : width;
    std::ranges::fill(strip.pixels(), 0);
    for (std::size_t channel = 0; channel < std::min(maxValues.size(), std::size(Channels)); ++channel) {
        // The cap stops a tiny valuePerSegment from asking for more ticks than there are pixels.
        const float count = std::min(SegmentCount(maxValues[channel], valuePerSegment), float(width));
        // With a width of 100 and a count of 4 the ticks fall at 25, 50 and 75; the bar's ends get
        // none.
        for (int tick = 1; tick < count; ++tick)
            if (const float x = width / count * tick; x > margin && x < rightLimit)
                strip.pixels()[int(x)] |= Channels[channel];
    }
}

int HealthSegmentGenerator::CalculateSegmentCount(float health) {
    static constexpr double Thresholds[] = {250,  400,  600,  800,   1000,  1500,  2000,    3000,
                                            4500, 6000, 8500, 11500, 15000, 20000, 99999999};
    // The index of the first threshold not below the health is the count: 1000 gives 4, 1001 gives
    // 5.
    const auto* first = std::ranges::lower_bound(Thresholds, health);
    return first == std::end(Thresholds) ? 0 : int(first - Thresholds);
}

float HealthSegmentGenerator::RoundedHealth(float health) {
    return std::nearbyint(health / HealthPerSegment) * HealthPerSegment;
}

float HealthSegmentGenerator::SegmentCount(float value, float valuePerSegment) const {
    return _equalSegments ? CalculateSegmentCount(value) : SegmentGenerator::SegmentCount(value, valuePerSegment);
}

} // namespace Korvane::Client
