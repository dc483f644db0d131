#pragma once
#include "client/presentation/fighter_effects/RecolorableEffect.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
class IGameObjectPoolService;

/// Adds the shared pool of an effect template, unless it exists or the template has no component. Take instances with
/// `GetObject<Component>(effect.name)`.
void AddEffectPool(IGameObjectPoolService& pools, const SceneObject& effect);

/// Recolours a character view's effects and registers the pools of its effect templates.
class CharacterEffectManager : public Component {
public:
    /// Collects and sets up the recolourable effects of the view, inactive ones too, then adds the pools.
    void Initialize(const Component& characterView);
    /// Adds pools for the listed templates and for those that the view's timelines spawn.
    void InitializeEffectsPool() const;
    void SetColor(CharacterColor color) const;
    BOOST_DESCRIBE_CLASS(CharacterEffectManager, (Component), (), (), (_effectsPrefabs))

private:
    std::vector<Template<SceneObject>> _effectsPrefabs;
    std::vector<Ref<RecolorableEffect>> _recolorableEffects;
};

} // namespace Korvane::Client
