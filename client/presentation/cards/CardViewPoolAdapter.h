#pragma once
#include "client/foundation/objects/GameObjectPoolFactory.h"
#include "client/services/roster/CharacterModel.h"
#include "combat_engine/hybrid/Card.h"
#include "engine/assets/Asset.h"
#include <map>

namespace Korvane::Client {
class CardView;
class EnvironmentLoader;
class HeroColorProvider;
class IAbilityTypeSpriteProvider;
class ICharacterCardLoader;
struct CardPoseIcons;

/// Hands out card views that show an active ability of one of its heroes, and takes them back.
class CardViewPoolAdapter {
public:
    using Poses = std::map<Guid, std::shared_ptr<const CardPoseIcons>>; // by ability id

    CardViewPoolAdapter(GameObjectPoolOf<CardView> cardViewPool, Poses poses,
                        const HeroColorProvider& heroColorProvider,
                        const IAbilityTypeSpriteProvider& abilityTypeSpriteProvider,
                        const EnvironmentLoader& environmentLoader);

    CardView& Get(const Combat::Hybrid::Card& card, SceneObject& parent);
    /// A card of level 1 whose `CardId` is the ability's id.
    CardView& Get(const Guid& abilityId, AbilitySubType abilitySubType, bool isUltimate, SceneObject& parent);
    /// Throws a KeyNotFoundException for a view that is not handed out.
    void Return(CardView& cardView);
    /// Destroys the idle views. The owner calls it at its end, for they outlive the scene.
    void Clear() const;
    /// Throws a NullReferenceException for an ability without a pose.
    const CardPoseIcons& GetCharacterPose(const Guid& abilityId) const;

private:
    CardView& Get(const Guid& cardId, int level, const Guid& abilityId, AbilitySubType abilitySubType, bool isUltimate,
                  SceneObject& parent);

    GameObjectPoolOf<CardView> _cardViewPool;
    const Poses _characterPosePoolsMap;
    const HeroColorProvider& _heroColorProvider;
    const IAbilityTypeSpriteProvider& _abilityTypeSpriteProvider;
    const EnvironmentLoader& _environmentLoader;
    std::vector<Ref<CardView>> _pulledCardViews;
};

class CardViewPoolAdapterFactory {
public:
    CardViewPoolAdapterFactory(const GameObjectPoolFactory<CardView>& cardViewPoolFactory,
                               const ICharacterCardLoader& characterCardLoader,
                               const HeroColorProvider& heroColorProvider,
                               const IAbilityTypeSpriteProvider& abilityTypeSpriteProvider,
                               const EnvironmentLoader& environmentLoader)
        : _cardViewPoolFactory(cardViewPoolFactory), _characterCardLoader(characterCardLoader),
          _heroColorProvider(heroColorProvider), _abilityTypeSpriteProvider(abilityTypeSpriteProvider),
          _environmentLoader(environmentLoader) {}

    /// Loads the poses of the characters' active abilities. The template is usually "UI/Cards/Card".
    std::unique_ptr<CardViewPoolAdapter> Create(const Template<CardView>& cardViewPrefab,
                                                const CharacterModels& characters) const;

private:
    const GameObjectPoolFactory<CardView>& _cardViewPoolFactory;
    const ICharacterCardLoader& _characterCardLoader;
    const HeroColorProvider& _heroColorProvider;
    const IAbilityTypeSpriteProvider& _abilityTypeSpriteProvider;
    const EnvironmentLoader& _environmentLoader;
};

} // namespace Korvane::Client
