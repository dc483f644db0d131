#pragma once
#include "common/tasks/Task.h"
#include "engine/render/textures/Sprite.h"
#include "model/abilities/Ability.h"
#include "model/heroes/Character.h"

namespace Korvane::Client {
using namespace Engine;
using Model::AbilityType, Model::Character;
class IAssetBundleService;

using AbilityIcons = std::vector<std::shared_ptr<const Sprite>>;

/// A character's ability icons, in the order of its ability ids.
struct AbilityIconsCollection : Asset {
    AbilityIcons Actives, Passives, Landings;
    /// Throws an ArgumentOutOfRangeException for `Special`, whose icon is among the active ones.
    const AbilityIcons& operator[](AbilityType type) const;
    BOOST_DESCRIBE_CLASS(AbilityIconsCollection, (Asset), (Actives, Passives, Landings), (), ())
};

/// Gives exactly one icon for each ability of a type; a missing one is a magenta square.
class AbilityIconsLoader : public Service {
public:
    explicit AbilityIconsLoader(IAssetBundleService& assetBundleService);

    AbilityIcons LoadAbilityIcons(const Character& character, AbilityType type) const;
    Task<AbilityIcons> LoadAbilityIconsAsync(Character character, AbilityType type) const;
    AbilityIcons LoadActiveAbilityIcons(const Character& character) const {
        return LoadAbilityIcons(character, AbilityType::Active);
    }
    AbilityIcons LoadPassiveAbilityIcons(const Character& character) const {
        return LoadAbilityIcons(character, AbilityType::Passive);
    }
    AbilityIcons LoadLandingAbilityIcon(const Character& character) const {
        return LoadAbilityIcons(character, AbilityType::Landing);
    }

private:
    AbilityIcons Select(const AbilityIconsCollection* collection, const Character& character, AbilityType type) const;

    IAssetBundleService& _assetBundleService;
    const std::shared_ptr<Sprite> _erroneousSprite;
};

} // namespace Korvane::Client
