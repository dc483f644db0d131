/*
 * Turns effect clips into behaviours that run instances of a template. Make picks the parents,
 * CreateInstance takes one instance for each and appends its drivers to a shared list, and Combine
 * joins that list into one behaviour. GetEffectTemplates walks a timeline for the templates of
 * such clips.
 */
#include "client/presentation/effects/InstantiateEffectAsset.h"
#include "client/presentation/character/AbilityTargets.h"
#include "client/presentation/effects/InstantiatableEffect.h"
#include "client/presentation/effects/PoolableTemplateControlPlayable.h"
#include "client/presentation/fighters/CharacterView.h"
#include "engine/animation/timeline/DrivenBehaviours.h"
#include "engine/math/VisualRandom.h"

namespace Korvane::Client {

SceneObject& InstantiateEffectShared::CreateInstance(const SceneObject& owner, const Ref<SceneObject>& parent,
                                                     Behaviours& behaviours) const {
    auto lease =
        std::make_unique<PoolableTemplateControlPlayable>(*Template, parent, ReturnEffectToPoolWhenTimelineEnds);
    // The reference stays good after the lease is moved below, since only the pointer to the lease
    // moves.
    auto& instance = *lease->CurrentGameObject();
    const auto effect = instance.Get<InstantiatableEffect>();
    if (const auto view = owner.GetInParents<CharacterView>(); view && effect) effect->SetColor(view->CharacterColor());
    // The lease has just switched the instance off, so both searches must include inactive
    // objects.
    for (const auto& player : instance.GetAllInChildren<TimelinePlayer>(true)) behaviours.push_back(Drive(*player));
    for (const auto& particles : instance.GetAllInChildren<ParticleSystem>(true))
        behaviours.push_back(Drive(*particles, unsigned(VisualRandom::Between(1, 10000))));
    behaviours.push_back(std::move(lease));
    return instance;
}

std::unique_ptr<ClipBehaviour> InstantiateEffectAsset::Make(const ClipContext& context) const {
    const auto caster = context.owner.GetInParents<TargetView>();
    const auto isOnSide = [&](const TargetView& target) {
        // Without a caster every target passes. Otherwise the two sides must agree: for Other, an
        // ally gives true == false and is dropped, while an enemy gives false == false and is
        // kept.
        return Side == Sides::Both || !caster || target.IsAllyOf(*caster) == (Side == Sides::Own);
    };
    Behaviours behaviours;
    if (Template && !UseTargetAnchor) CreateInstance(context.owner, context.Resolve(Parent), behaviours);
    if (Template && UseTargetAnchor)
        for (const auto& target : GetAbilityTargets(context.owner))
            if (target && isOnSide(*target)) CreateInstance(context.owner, target->EffectParent(), behaviours);
    return Combine(std::move(behaviours));
}

std::vector<Template<SceneObject>> GetEffectTemplates(const Timeline& timeline) {
    // A template that several clips use is listed once for each of them.
    std::vector<Template<SceneObject>> templates;
    for (const auto& track : timeline.tracks)
        for (const auto& clip : track->clips)
            if (const auto* effect = dynamic_cast<const InstantiateEffectShared*>(clip.asset.get()))
                if (effect->Template) templates.push_back(effect->Template);
    return templates;
}

} // namespace Korvane::Client
