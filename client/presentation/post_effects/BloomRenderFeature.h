#pragma once
#include "engine/render/Material.h"
#include "engine/render/PostEffect.h"

namespace Korvane::Client {
using namespace Engine;

struct BloomSettings {
    PostEffect::Stage RenderPassEvent = PostEffect::Stage::AfterScene;
    float BlurRadius = 5;
    int Iteration = 4;           // levels, each half the size of the one before; 0: no bloom
    float Threshold = 0.8f;      // the brightness from which a colour glows
    float SoftThreshold = 0.25f; // the width of the transition, as a fraction of the threshold
    float Strength = 1;          // in gamma space
    int Downsample = 1;          // the first level is this many times smaller than the picture
    bool HalfFloat = true;       // the levels' format
};
BOOST_DESCRIBE_STRUCT(BloomSettings, (),
                      (RenderPassEvent, BlurRadius, Iteration, Threshold, SoftThreshold, Strength, Downsample,
                       HalfFloat))

/// Filters the bright parts of a picture down a chain of ever smaller targets, blurs them back up, and adds them to it.
class BloomRenderPass {
public:
    static constexpr int PrefilterPass = 0, DownSamplePass = 1, UpSamplePass = 2, BlendPass = 3; // of the shader

    BloomRenderPass();
    void Execute(PassContext& context, const BloomSettings& settings);

private:
    void Configure(PassContext& context, const BloomSettings& settings);
    void SetMaterialProperties(const BloomSettings& settings);

    Material _material;
    std::vector<std::shared_ptr<RenderTexture>> _levels; // only during `Execute`
};

/// Makes the bright parts of its camera's picture glow.
class BloomRenderFeature : public PostEffect {
public:
    BloomSettings Settings;
    void Render(PassContext& context) override { _pass.Execute(context, Settings); }
    BOOST_DESCRIBE_CLASS(BloomRenderFeature, (PostEffect), (Settings), (), ())

private:
    void Created() override { stage = Settings.RenderPassEvent; }

    BloomRenderPass _pass;
};

} // namespace Korvane::Client
