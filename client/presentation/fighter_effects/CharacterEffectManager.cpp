/*
 * Prepares a character view's effects for recolouring and pooling. Initialize must run before
 * SetColor, which goes over the list that it gathers. The pools cover the listed templates and
 * those found through a chooser above this object.
 */
#include "client/presentation/fighter_effects/CharacterEffectManager.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/presentation/effects/InstantiateEffectAsset.h"
#include "client/presentation/timelines/TimelineChooser.h"
#include "common/container/ServiceLocator.h"

namespace Korvane::Client {

void AddEffectPool(IGameObjectPoolService& pools, const SceneObject& effect) {
    // The name is the key, so templates of the same name share a pool.
    if (const auto component = effect.Get<Component>()) pools.AddPool(*component, effect.name);
}

void CharacterEffectManager::Initialize(const Component& characterView) {
    _recolorableEffects = SetUpRecolorableEffects(characterView.object());
    InitializeEffectsPool();
}

void CharacterEffectManager::InitializeEffectsPool() const {
    // Working on a copy keeps the timelines' templates out of the member list.
    auto effects = _effectsPrefabs;
    if (const auto chooser = object().GetInParents<TimelineChooser>())
        for (const auto& timeline : chooser->AllTimelines())
            std::ranges::copy(GetEffectTemplates(*timeline), std::back_inserter(effects));
    // Duplicates need no filtering, since a pool that exists is not added again.
    for (const auto& effect : effects)
        if (effect) AddEffectPool(ServiceLocator<IGameObjectPoolService>::Service(), *effect);
}

void CharacterEffectManager::SetColor(CharacterColor color) const {
    for (const auto& effect : _recolorableEffects)
        if (effect) effect->SetColor(color);
}

} // namespace Korvane::Client
