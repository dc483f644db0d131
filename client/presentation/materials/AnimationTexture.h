#pragma once
#include "engine/render/textures/Texture.h"

namespace Korvane::Client {
using namespace Engine;

/// The vertex positions of a flat mesh, for the shader "Korvane/Vertex Animation": a column for each vertex and a row
/// for each pose. It is made from `poses` when it is loaded.
struct AnimationTexture : Texture {
    static constexpr float Range = 2; // coordinates lie within this distance of 0; the shader has the same constant

    std::vector<std::vector<vec2>> poses;
    void Loaded() override;
    BOOST_DESCRIBE_CLASS(AnimationTexture, (Texture), (poses), (), ())
};

/// A clip of an animation texture.
struct AnimationData {
    vec2 Section{0};    // its first pose, and the number of its poses
    float Duration = 0; // in seconds
};
BOOST_DESCRIBE_STRUCT(AnimationData, (), (Section, Duration))

struct AnimationTextureData : Asset {
    AnimationData PrimaryAnimationData;
    std::vector<AnimationData> SecondaryAnimationData; // may take the primary clip's place when a clip ends
    BOOST_DESCRIBE_CLASS(AnimationTextureData, (Asset), (PrimaryAnimationData, SecondaryAnimationData), (), ())
};

} // namespace Korvane::Client
