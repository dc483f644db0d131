#pragma once
#include "engine/render/Material.h"
#include "engine/render/PostEffect.h"

namespace Korvane::Client {
using namespace Engine;

/// Bulges its camera's picture, as a wide lens does, and darkens the corners.
class DunmarIE_LensDistortion : public PostEffect {
public:
    float distortion = 0.6f;
    float distance = 80; // the lens's field of view, in degrees
    float vignette = 1;  // the strength of the darkening
    float midPoint = 1;  // how far from the centre it is half done
    Color vignetteColor{0, 0, 0, 0};

    void Render(PassContext& context) override;
    BOOST_DESCRIBE_CLASS(DunmarIE_LensDistortion, (PostEffect),
                         (distortion, distance, vignette, midPoint, vignetteColor), (), ())

private:
    Material _material;
};

} // namespace Korvane::Client
