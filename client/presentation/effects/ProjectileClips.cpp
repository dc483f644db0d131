/*
 * Spawns projectiles for an ability's targets and moves them. Make filters the targets, takes an
 * instance for each and aims it through Setup; ProjectileControlBehaviour then passes its current
 * values to the projectile on each update.
 */
#include "client/presentation/effects/ProjectileClips.h"
#include "client/presentation/character/AbilityTargets.h"
#include "engine/animation/timeline/DrivenBehaviours.h"

namespace Korvane::Client {

TargetViews InstantiateProjectileAsset::GetValidTargets(TargetViews allTargets) const {
    if (affectTarget < 0) return allTargets;
    // A position past the end gives no targets: with two of them, 1 picks the second and 2 fires
    // nothing.
    return affectTarget < std::ssize(allTargets) ? TargetViews{allTargets[affectTarget]} : TargetViews();
}

std::unique_ptr<ClipBehaviour> InstantiateProjectileAsset::Make(const ClipContext& context) const {
    const auto caster = context.owner.GetInParents<TargetView>();
    const auto targets = GetValidTargets(GetAbilityTargets(context.owner));
    Behaviours behaviours;
    for (int position = 0; Template && caster && position < std::ssize(targets); ++position) {
        const auto& target = targets[position];
        // The position still advances here, so the other projectiles keep their target's index.
        if (!target) continue;
        const auto& instance = CreateInstance(context.owner, caster->EffectParent(), behaviours);
        // A single target reports affectTarget, as its position in the filtered list is 0 even
        // when affectTarget is 2.
        if (const auto projectile = instance.Get<ProjectileEffect>())
            projectile->Setup(context.Resolve(SpawnPosition),
                              AimAt == Aiming::Head ? target->EffectParent() : target->object(), target,
                              targets.size() == 1 ? affectTarget : position);
    }
    return Combine(std::move(behaviours));
}

void ProjectileControlBehaviour::Updated(double, double) {
    if (!_projectile) return;
    _projectile->UpdateLerping(lerp, _extraOffset, snapFrom, snapTo);
    _projectile->UpdateDamage(triggerDamage);
}

} // namespace Korvane::Client
