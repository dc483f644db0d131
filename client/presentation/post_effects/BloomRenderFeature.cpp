/*
 * Runs a bloom over the context's picture: it requests temporary targets, turns the settings into
 * shader values, then blits down the chain, back up and into the picture. The list of targets is
 * filled and emptied within one run.
 */
#include "client/presentation/post_effects/BloomRenderFeature.h"
#include "engine/math/ColorSpaces.h"
#include <algorithm>

namespace Korvane::Client {

BloomRenderPass::BloomRenderPass() { _material.shader = "Hidden/Korvane/Post Processing/Bloom"; }

void BloomRenderPass::Configure(PassContext& context, const BloomSettings& settings) {
    // A picture of 1920 by 1080 with the default settings gets levels of 1920x1080, 960x540,
    // 480x270 and 240x135. Long chains would halve a side to 0, so each side is held at 1 or more.
    glm::ivec2 size =
        glm::ivec2(context.picture()->width(), context.picture()->height()) / std::max(settings.Downsample, 1);
    for (int level = 0; level < settings.Iteration; ++level, size /= 2)
        _levels.push_back(context.Temporary(std::max(size.x, 1), std::max(size.y, 1), settings.HalfFloat));
}

void BloomRenderPass::SetMaterialProperties(const BloomSettings& settings) {
    const float threshold = settings.Threshold, knee = threshold * settings.SoftThreshold;
    _material.floats["_Threshold"] = threshold;
    _material.floats["_Softness"] = settings.SoftThreshold;
    _material.floats["_Strength"] = GammaToLinear(settings.Strength);
    _material.floats["_BlurRadius"] = settings.BlurRadius;
    // The defaults give a knee of 0.2 and so 0.8, 0.6, 0.4 and about 1.25. The small addend avoids
    // a division by zero when the knee is 0.
    _material.vectors["_Filter"] = {threshold, threshold - knee, 2 * knee, 0.25f / (knee + 0.0001f)};
}

void BloomRenderPass::Execute(PassContext& context, const BloomSettings& settings) {
    // The blits below need at least one level.
    if (settings.Iteration <= 0) return;
    Configure(context, settings);
    SetMaterialProperties(settings);
    context.Blit(context.picture(), _levels[0], _material, PrefilterPass);
    for (std::size_t i = 1; i < _levels.size(); ++i)
        context.Blit(_levels[i - 1], _levels[i], _material, DownSamplePass);
    for (std::size_t i = _levels.size() - 1; i > 0; --i)
        context.Blit(_levels[i], _levels[i - 1], _material, UpSamplePass);
    context.Blit(_levels[0], context.picture(), _material, BlendPass);
    _levels.clear();
}

} // namespace Korvane::Client
