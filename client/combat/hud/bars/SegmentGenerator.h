#pragma once
#include <span>

namespace Engine {
class Texture;
}

namespace Korvane::Client {

/// Paints the divider ticks of a bar into a texture that is one pixel high.
class SegmentGenerator {
public:
    static constexpr float IgnorePercentage = 0.07f; // the margin without ticks, as a fraction of the width

    virtual ~SegmentGenerator() = default;
    /// The ticks of the first value are red, those of the next green, then blue; all are opaque, the rest is
    /// transparent. The caller applies the texture.
    void GenerateTexture(std::span<const float> maxValues, Engine::Texture& strip, float valuePerSegment) const;
    void GenerateTexture(float maxValue, Engine::Texture& strip, float valuePerSegment) const {
        GenerateTexture({&maxValue, 1}, strip, valuePerSegment);
    }

protected:
    virtual float SegmentCount(float value, float valuePerSegment) const { return value / valuePerSegment; }
    virtual bool HasRightMargin() const { return false; }
};

/// By default it divides a bar into equal segments, whose number grows ever more slowly with the health.
class HealthSegmentGenerator : public SegmentGenerator {
public:
    static constexpr float HealthPerSegment = 250;

    void SetEqualSegments(bool equalSegments) { _equalSegments = equalSegments; }
    static int CalculateSegmentCount(float health);
    /// To the nearest multiple of `HealthPerSegment`; ties go to the even one.
    static float RoundedHealth(float health);

private:
    float SegmentCount(float value, float valuePerSegment) const override;
    bool HasRightMargin() const override { return _equalSegments; }
    bool _equalSegments = true;
};

} // namespace Korvane::Client
