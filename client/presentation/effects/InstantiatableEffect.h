#pragma once
#include "client/presentation/fighter_effects/RecolorableEffect.h"
#include <optional>

namespace Engine {
class TrailRenderer;
}

namespace Korvane::Client {

/// The root of an effect template that a timeline spawns.
class InstantiatableEffect : public Component {
public:
    /// Recolours all recolourable parts below it, inactive ones too.
    void SetColor(CharacterColor characterColor);
    BOOST_DESCRIBE_CLASS(InstantiatableEffect, (Component), (), (), ())

private:
    void FindAndSetupEffects();
    std::optional<std::vector<Ref<RecolorableEffect>>> _recolorableEffects; // gathered on first use
};

/// Clears a trail after the first animation step since it was enabled, so that a reused projectile draws no streak from
/// where it was.
class TrailRendererClear : public Component {
    void Enabled() override { _cleared = false; }
    void LateUpdated() override;

    Ref<TrailRenderer> _trailRenderer;
    bool _cleared = false;
    BOOST_DESCRIBE_CLASS(TrailRendererClear, (Component), (), (), (_trailRenderer))
};

} // namespace Korvane::Client
