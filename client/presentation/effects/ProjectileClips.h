#pragma once
#include "client/presentation/effects/InstantiateEffectAsset.h"
#include "client/presentation/effects/ProjectileEffect.h"

namespace Korvane::Client {

/// Fires a projectile at each of the ability's targets, or at the one at position `affectTarget`.
struct InstantiateProjectileAsset : InstantiateEffectShared {
    enum class Aiming { Head, Feet };
    DESCRIBE_NESTED_ENUM(Aiming, Head, Feet)

    Exposed<> SpawnPosition;
    int affectTarget = -1;
    Aiming AimAt = Aiming::Head;

    TargetViews GetValidTargets(TargetViews allTargets) const;
    std::unique_ptr<ClipBehaviour> Make(const ClipContext& context) const override;
    BOOST_DESCRIBE_CLASS(InstantiateProjectileAsset, (InstantiateEffectShared), (SpawnPosition, affectTarget, AimAt),
                         (), ())
};

/// Moves the projectile whose timeline it is in.
struct ProjectileControlBehaviour : ClipBehaviour {
    Ref<ProjectileEffect> _projectile;
    float lerp = 0;
    vec3 _extraOffset{0}; // in world space; draws the arc
    bool snapFrom = true, snapTo = true, triggerDamage = false;
    void Updated(double, double) override;
    BOOST_DESCRIBE_CLASS(ProjectileControlBehaviour, (ClipBehaviour),
                         (lerp, _extraOffset, snapFrom, snapTo, triggerDamage), (), ())
};

struct ProjectileControlAsset : ClipAssetOf<ProjectileControlBehaviour> {
    void Prepare(ProjectileControlBehaviour& copy, const ClipContext& context) const override {
        copy._projectile = context.owner.Get<ProjectileEffect>();
    }
    BOOST_DESCRIBE_CLASS(ProjectileControlAsset, (ClipAssetOf), (), (), ())
};

} // namespace Korvane::Client
