#pragma once
#include "common/json/Describe.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

enum class CardEffect { CardSelectGreen, CardSelectWhite };
DESCRIBE_ENUM(CardEffect, CardSelectGreen, CardSelectWhite)

/// Creates the glow of a selected card.
class ICardEffectFactory {
public:
    virtual ~ICardEffectFactory() = default;
    /// The caller owns the new object. Absent if the effect has no template.
    virtual Ref<SceneObject> GetInstanceOfEffect(CardEffect effect, const Ref<SceneObject>& parent) const = 0;
};

class CardEffectFactory : public ICardEffectFactory {
public:
    Ref<SceneObject> GetInstanceOfEffect(CardEffect effect, const Ref<SceneObject>& parent) const override;
};

} // namespace Korvane::Client
