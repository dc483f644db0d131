#pragma once
#include "engine/assets/Asset.h"
#include "engine/math/Color.h"
#include "engine/scene/Component.h"
#include "model/heroes/Character.h"

namespace Engine {
class Light;
class Renderer;
class Texture;
} // namespace Engine

namespace Korvane::Client {
using namespace Engine;
using Model::CharacterColor;

/// A gradient map for each character colour.
struct GradientMapSelectorData : Asset {
    std::shared_ptr<const Texture> RedGradient, GreenGradient, BlueGradient, YellowGradient, PurpleGradient,
        UncoloredGradient;
    const std::shared_ptr<const Texture>& GetGradientTextureByColor(CharacterColor color) const;
    BOOST_DESCRIBE_CLASS(GradientMapSelectorData, (Asset),
                         (RedGradient, GreenGradient, BlueGradient, YellowGradient, PurpleGradient, UncoloredGradient),
                         (), ())
};

/// An effect colour for each character colour.
struct EffectColorSelectorData : Asset {
    Color Red{1, 0, 0}, Green{0, 1, 0}, Blue{0, 0, 1}, Yellow{1, 0.92f, 0.016f}, Purple{0.8f, 0.2f, 0.6f},
        Uncolored{0.5f, 0.5f, 0.5f};
    Color GetColorByCombatantColor(CharacterColor color) const;
    BOOST_DESCRIBE_CLASS(EffectColorSelectorData, (Asset), (Red, Green, Blue, Yellow, Purple, Uncolored), (), ())
};

/// A part of an effect that takes its character's colour. Call `Setup` before `SetColor`.
class RecolorableEffect : public Component {
public:
    virtual void Setup() {}
    virtual void SetColor(CharacterColor) {}
    BOOST_DESCRIBE_CLASS(RecolorableEffect, (Component), (), (), ())
};

/// Finds these parts at and below an object, inactive ones too, and sets them up.
std::vector<Ref<RecolorableEffect>> SetUpRecolorableEffects(const SceneObject& root);

/// Sets "_Gradient" on a renderer's own material; by default on that of its object's renderer.
class RecolorEffectByGradientMap : public RecolorableEffect {
public:
    void Setup() override;
    void SetColor(CharacterColor color) override;
    BOOST_DESCRIBE_CLASS(RecolorEffectByGradientMap, (RecolorableEffect), (), (), (_gradientData, _renderer))

private:
    std::shared_ptr<const GradientMapSelectorData> _gradientData;
    Ref<Renderer> _renderer;
};

/// Tints its object's light.
class RecolorEffectLight : public RecolorableEffect {
public:
    void Setup() override;
    void SetColor(CharacterColor color) override;
    BOOST_DESCRIBE_CLASS(RecolorEffectLight, (RecolorableEffect), (), (), (_colorData))

private:
    std::shared_ptr<const EffectColorSelectorData> _colorData;
    Ref<Light> _light;
};

} // namespace Korvane::Client
