#pragma once
#include "client/presentation/tracks/ValueTrack.h"

/// Tracks that mix the values of lights, materials and global shader properties.
namespace Korvane::Client {

struct PointlightControlBehaviour : ClipBehaviour {
    Color color;
    float intensity = 1;
    BOOST_DESCRIBE_CLASS(PointlightControlBehaviour, (ClipBehaviour), (color, intensity), (), ())
};
struct PointlightControlAsset : ClipAssetOf<PointlightControlBehaviour> {
    BOOST_DESCRIBE_CLASS(PointlightControlAsset, (ClipAssetOf), (), (), ())
};

/// Drives its object's light, which is off outside all clips.
struct PointLightControlTrack : ValueTrack {
    void Mix(SceneObject& bound, Inputs inputs) const override;
    BOOST_DESCRIBE_CLASS(PointLightControlTrack, (ValueTrack), (), (), ())
};

struct FloatMaterialControlBehaviour : ClipBehaviour {
    std::string PropertyName;
    float Float = 1;
    BOOST_DESCRIBE_CLASS(FloatMaterialControlBehaviour, (ClipBehaviour), (PropertyName, Float), (), ())
};
struct FloatMaterialControlAsset : ClipAssetOf<FloatMaterialControlBehaviour> {
    BOOST_DESCRIBE_CLASS(FloatMaterialControlAsset, (ClipAssetOf), (), (), ())
};

struct ColorMaterialControlBehaviour : ClipBehaviour {
    std::string PropertyName;
    Color color{0, 0, 0, 1};
    BOOST_DESCRIBE_CLASS(ColorMaterialControlBehaviour, (ClipBehaviour), (PropertyName, color), (), ())
};
struct ColorMaterialControlAsset : ClipAssetOf<ColorMaterialControlBehaviour> {
    BOOST_DESCRIBE_CLASS(ColorMaterialControlAsset, (ClipAssetOf), (), (), ())
};

struct VectorMaterialControlBehaviour : ClipBehaviour {
    std::string PropertyName;
    vec4 vector{0};
    BOOST_DESCRIBE_CLASS(VectorMaterialControlBehaviour, (ClipBehaviour), (PropertyName, vector), (), ())
};
struct VectorMaterialControlAsset : ClipAssetOf<VectorMaterialControlBehaviour> {
    BOOST_DESCRIBE_CLASS(VectorMaterialControlAsset, (ClipAssetOf), (), (), ())
};

/// Drives the own material of its object's renderer. Each kind of clip writes its weighted sum to the property of the
/// last such clip whose weight is at least a half; without one, the material keeps its value.
struct MaterialControlTrack : ValueTrack {
    void Mix(SceneObject& bound, Inputs inputs) const override;
    BOOST_DESCRIBE_CLASS(MaterialControlTrack, (ValueTrack), (), (), ())
};

/// Describes a global shader property to the clips that drive it.
struct PlayableShaderGlobalConfig : Asset {
    enum class ValueType { Float, Vector2, Vector3, Vector4, MinMaxSlider, Color, Int };
    DESCRIBE_NESTED_ENUM(ValueType, Float, Vector2, Vector3, Vector4, MinMaxSlider, Color, Int)
    ValueType valueType = ValueType::Float;
    std::string shaderParamName;
    std::string displayName = "Shader Global";
    BOOST_DESCRIBE_CLASS(PlayableShaderGlobalConfig, (Asset), (valueType, shaderParamName, displayName), (), ())
};

struct PlayableShaderGlobalBehaviour : ClipBehaviour {
    std::shared_ptr<const PlayableShaderGlobalConfig> config;
    vec4 value{0};
    BOOST_DESCRIBE_CLASS(PlayableShaderGlobalBehaviour, (ClipBehaviour), (config, value), (), ())
};
struct PlayableShaderGlobalClip : ClipAssetOf<PlayableShaderGlobalBehaviour> {
    BOOST_DESCRIBE_CLASS(PlayableShaderGlobalClip, (ClipAssetOf), (), (), ())
};

/// Writes the weighted sum of its clips to each global that they name. That is 0 outside them, and after a playback
/// that was cut short.
struct PlayerShaderGlobalTrack : MixerTrack {
    std::unique_ptr<TrackMixer> MakeMixer(const ClipContext&) const override;
    BOOST_DESCRIBE_CLASS(PlayerShaderGlobalTrack, (MixerTrack), (), (), ())
};

} // namespace Korvane::Client
