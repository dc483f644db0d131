/*
 * Prepares a character's effects: Initialize collects and sets up the recolourable effects below
 * the view, then creates pools for the effect prefabs. SetColor works on the collected list, so it
 * has an effect only after Initialize.
 */
#include "client/combat_hud/effects/CharacterEffectManager.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "common/container/ServiceLocator.h"

namespace Korvane::Client {

void AddEffectPool(IGameObjectPoolService& pools, const SceneObject& effect) {
    // The pool is registered under the effect object's name; an object that yields no component
    // gets no pool.
    if (const auto component = effect.Get<Component>()) pools.AddPool(*component, effect.name);
}

void CharacterEffectManager::Initialize(const Component& characterView) {
    _recolorableEffects = characterView.object().GetAllInChildren<RecolorableEffect>(true);
    for (const auto& effect : _recolorableEffects) effect->Setup();
    InitializeEffectsPool();
}

void CharacterEffectManager::InitializeEffectsPool() const {
    for (const auto& effect : _effectsPrefabs)
        if (effect) AddEffectPool(ServiceLocator<IGameObjectPoolService>::Service(), *effect);
}

void CharacterEffectManager::SetColor(CharacterColor color) const {
    for (const auto& effect : _recolorableEffects)
        if (effect) effect->SetColor(color);
}

} // namespace Korvane::Client
