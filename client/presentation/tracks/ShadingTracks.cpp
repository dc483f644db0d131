/*
 * Sums weighted clip values every frame and writes the totals to a light, a material or the global
 * shader values. The light and material mixers keep nothing between frames and return early if
 * their component is absent. The global mixer instead remembers each property name it has met,
 * because it must go on writing that name once no clip drives it.
 */
#include "client/presentation/tracks/ShadingTracks.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/stage/Light.h"

namespace Korvane::Client {

// Colours are summed as plain vectors, so that they can be weighted and added channel by channel.
static vec4 ColorChannels(const Color& color) { return {color.r, color.g, color.b, color.a}; }

/// Colours are summed on top of opaque black.
static Color MixedColor(vec4 sum) { return {sum.r, sum.g, sum.b, 1 + sum.a}; }

void PointLightControlTrack::Mix(SceneObject& bound, Inputs inputs) const {
    const auto light = bound.Get<Light>();
    if (!light) return;
    vec4 color(0);
    float intensity = 0;
    ForEachInput<PointlightControlBehaviour>(inputs, [&](const auto& clip) {
        color += clip.weight * ColorChannels(clip.color);
        intensity += clip.weight * clip.intensity;
    });
    // With no clips the intensity stays 0, which switches the light off. A negative sum does too.
    light->SetEnabled(intensity > 0);
    light->intensity = intensity;
    light->color = MixedColor(color);
}

/// Sums the values of the clips of type T and passes the sum to `write`, if one of them names a property.
template <class T> static void MixProperty(ValueTrack::Inputs inputs, auto valueOf, auto write) {
    // The sum takes its type from what `valueOf` returns, a float or a vec4. The reference has to
    // be stripped because invoking a member pointer yields one.
    std::remove_cvref_t<std::invoke_result_t<decltype(valueOf), const T&>> sum(0);
    const std::string* name = nullptr;
    ForEachInput<T>(inputs, [&](const T& clip) {
        sum += clip.weight * std::invoke(valueOf, clip);
        // Every clip of type T adds to the sum, but a later clip at a half or more replaces the
        // name. At weights 0.5 and 0.5 the second clip's property receives both contributions.
        if (clip.weight >= 0.5f) name = &clip.PropertyName;
    });
    if (name && !name->empty()) write(*name, sum);
}

void MaterialControlTrack::Mix(SceneObject& bound, Inputs inputs) const {
    const auto renderer = bound.Get<Renderer>();
    if (!renderer) return;
    auto& material = renderer->material();
    // The three kinds are mixed separately, so a float clip and a colour clip can both write in
    // the same frame.
    MixProperty<FloatMaterialControlBehaviour>(inputs, &FloatMaterialControlBehaviour::Float,
                                               [&](auto& name, float sum) { material.floats[name] = sum; });
    MixProperty<ColorMaterialControlBehaviour>(
        inputs, [](const auto& clip) { return ColorChannels(clip.color); },
        [&](auto& name, vec4 sum) { material.colors[name] = MixedColor(sum); });
    MixProperty<VectorMaterialControlBehaviour>(inputs, &VectorMaterialControlBehaviour::vector,
                                                [&](auto& name, vec4 sum) { material.vectors[name] = sum; });
}

namespace {

class ShaderGlobalMixer : public TrackMixer {
public:
    void Mix(double, std::span<const Input> inputs) override {
        // Sums go back to zero but the names stay, so a global whose clips are over is written as
        // 0 and does not keep its last value.
        Reset();
        ForEachInput<PlayableShaderGlobalBehaviour>(inputs, [&](const auto& clip) {
            if (!clip.config) return;
            auto& entry = _entries[clip.config->shaderParamName];
            entry.sum += clip.weight * clip.value;
            // If clips with different types share a name, the last one decides how the sum is
            // written.
            entry.type = clip.config->valueType;
        });
        Write();
    }
    void Ended() override {
        Reset();
        Write();
    }

private:
    using ValueType = PlayableShaderGlobalConfig::ValueType;
    struct Entry {
        vec4 sum{0};
        ValueType type{};
    };

    void Reset() {
        for (auto& [name, entry] : _entries) entry.sum = vec4(0);
    }
    void Write() const {
        auto& globals = ShaderValues::Globals();
        for (const auto& [name, entry] : _entries) {
            if (entry.type == ValueType::Float) globals.floats[name] = entry.sum.x;
            // Int values are stored as floats, cut towards zero: 2.7 becomes 2 and -2.7 becomes
            // -2. Whatever the type, the full vector is written below as well.
            if (entry.type == ValueType::Int) globals.floats[name] = std::trunc(entry.sum.x);
            globals.vectors[name] = entry.sum;
        }
    }

    OrderedMap<std::string, Entry> _entries;
};

} // namespace

std::unique_ptr<TrackMixer> PlayerShaderGlobalTrack::MakeMixer(const ClipContext&) const {
    return std::make_unique<ShaderGlobalMixer>();
}

} // namespace Korvane::Client
