/*
 * Gives the icons of an ability type from a list of entries held in an asset. Both getters go
 * through one private lookup, so they fail alike for a type that has no entry. The loader at the
 * end names the resource path under which the asset is found.
 */
#pragma once
#include "client/foundation/assets/ResourceLoader.h"
#include "engine/render/textures/Sprite.h"
#include "model/abilities/Ability.h"

namespace Korvane::Client {
using namespace Engine;
using Model::AbilitySubType;

struct AbilityTypeSprite {
    AbilitySubType AbilityType{};
    // The lookup matches on the type alone, so an icon left unset here reaches the caller as null.
    std::shared_ptr<const Engine::Sprite> Sprite, SpriteMoveCounter;
    BOOST_DESCRIBE_CLASS(AbilityTypeSprite, (), (AbilityType, Sprite, SpriteMoveCounter), (), ())
};

/// The icons of the ability types, on a card and in the moves counter. Both throw an InvalidOperationException for a
/// type without an entry.
class IAbilityTypeSpriteProvider {
public:
    virtual ~IAbilityTypeSpriteProvider() = default;
    virtual std::shared_ptr<const Sprite> GetSprite(AbilitySubType subType) const = 0;
    virtual std::shared_ptr<const Sprite> GetMoveCounterSprite(AbilitySubType subType) const = 0;
};

class AbilityTypeSpriteProvider : public Asset, public IAbilityTypeSpriteProvider {
public:
    std::shared_ptr<const Sprite> GetSprite(AbilitySubType subType) const override { return Find(subType).Sprite; }
    std::shared_ptr<const Sprite> GetMoveCounterSprite(AbilitySubType subType) const override {
        return Find(subType).SpriteMoveCounter;
    }
    BOOST_DESCRIBE_CLASS(AbilityTypeSpriteProvider, (Asset), (), (), (_sprites))

private:
    const AbilityTypeSprite& Find(AbilitySubType subType) const;

    // Filled through the class description above, for no method here adds entries.
    std::vector<AbilityTypeSprite> _sprites;
};

struct AbilityTypeSpriteProviderLoader : ResourceLoader<const AbilityTypeSpriteProvider> {
    AbilityTypeSpriteProviderLoader() : ResourceLoader("Combat/AbilityTypeSpriteProvider") {}
};

} // namespace Korvane::Client
