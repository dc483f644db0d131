/*
 * Makes the glow object for a card effect by copying a template loaded by path. An effect without
 * a path gives an empty template.
 */
#include "client/presentation/cards/CardEffectFactory.h"
#include "engine/assets/Resources.h"

namespace Korvane::Client {

static Template<SceneObject> GetTemplate(CardEffect effect) {
    if (effect == CardEffect::CardSelectGreen)
        return Resources::Load<SceneObject>("Combat/CardEffects/CardSelectGreen");
    if (effect == CardEffect::CardSelectWhite)
        return Resources::Load<SceneObject>("Combat/CardEffects/CardSelectWhite");
    return {};
}

Ref<SceneObject> CardEffectFactory::GetInstanceOfEffect(CardEffect effect, const Ref<SceneObject>& parent) const {
    const auto original = GetTemplate(effect);
    // An empty template must not be dereferenced, so the caller gets a null reference instead.
    return original ? Ref<SceneObject>(Copy(*original, parent)) : nullptr;
}

} // namespace Korvane::Client
