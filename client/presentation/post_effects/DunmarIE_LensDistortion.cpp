/*
 * Passes the lens fields to a shader at each render, so that changed values count from the next
 * one, and blits the picture onto itself.
 */
#include "client/presentation/post_effects/DunmarIE_LensDistortion.h"
#include "engine/stage/Camera.h"

namespace Korvane::Client {

void DunmarIE_LensDistortion::Render(PassContext& context) {
    const auto mainCamera = Camera::Main();
    _material.shader = "Hidden/DunmarIE_LensDistortion";
    _material.floats["_Distortion"] = distortion;
    _material.floats["_Distance"] = distance;
    // Without a main camera, the one on the effect's own object supplies the aspect. A 16:9 view
    // gives about 0.89.
    _material.floats["_AspectCorrectionX"] = (mainCamera ? mainCamera : object().Get<Camera>())->aspect() * 0.5f;
    _material.floats["_Vignette"] = vignette;
    _material.floats["_MidPoint"] = midPoint;
    _material.colors["_VignetteColor"] = vignetteColor;
    context.Blit(context.picture(), context.picture(), _material, 0);
}

} // namespace Korvane::Client
