/*
 * Lends out pooled card views dressed for an ability and takes them back clean of their last use.
 * The factory first loads a pose for the heroes' active abilities and keys it by ability id. Both
 * public Get methods end in the private one, which finds the pose, takes a view from the pool,
 * fills it and notes it as handed out. Return accepts only views noted there.
 */
#include "client/presentation/cards/CardViewPoolAdapter.h"
#include "client/presentation/cards/AbilityTypeSpriteProvider.h"
#include "client/presentation/cards/CardView.h"
#include "client/presentation/environment/EnvironmentLoader.h"
#include "client/presentation/heroes/CharacterCardLoader.h"
#include "client/presentation/heroes/CharacterExtensions.h"
#include "client/presentation/shading/SceneLighting.h"
#include "common/checks/Checks.h"
#include <fmt/format.h>

namespace Korvane::Client {

std::unique_ptr<CardViewPoolAdapter> CardViewPoolAdapterFactory::Create(const Template<CardView>& cardViewPrefab,
                                                                        const CharacterModels& characters) const {
    if (!cardViewPrefab) throw ArgumentNullException("cardViewPrefab");
    CardViewPoolAdapter::Poses poses;
    // Poses are numbered from 1 within a hero, in the order of its active abilities. The number
    // also advances when a pose is missing: if the first does not load, the second is still asked
    // for as 2. A missing pose is skipped here and throws only when a card needs it.
    for (const auto& character : VerifyNotEmpty(characters, "characters"))
        for (int number = 1; const auto& abilityId : GetAbilityIds(*character->Blueprint, AbilityType::Active))
            if (auto pose = _characterCardLoader.Load(character->Blueprint->AssetId, number++))
                if (!poses.emplace(abilityId, std::move(pose)).second)
                    throw ArgumentException("Two characters have the same ability.", "characters");
    return std::make_unique<CardViewPoolAdapter>(_cardViewPoolFactory.Create(*cardViewPrefab), std::move(poses),
                                                 _heroColorProvider, _abilityTypeSpriteProvider, _environmentLoader);
}

// The providers are kept by reference, so they must outlive the adapter.
CardViewPoolAdapter::CardViewPoolAdapter(GameObjectPoolOf<CardView> cardViewPool, Poses poses,
                                         const HeroColorProvider& heroColorProvider,
                                         const IAbilityTypeSpriteProvider& abilityTypeSpriteProvider,
                                         const EnvironmentLoader& environmentLoader)
    : _cardViewPool(std::move(cardViewPool)), _characterPosePoolsMap(std::move(poses)),
      _heroColorProvider(heroColorProvider), _abilityTypeSpriteProvider(abilityTypeSpriteProvider),
      _environmentLoader(environmentLoader) {}

CardView& CardViewPoolAdapter::Get(const Combat::Hybrid::Card& card, SceneObject& parent) {
    const auto& ability = *VerifyNotNull(card.Ability, "card");
    // Only an ability of type Special is shown as an ultimate.
    return Get(card.Id, card.Level, ability.Id, ability.SubType, ability.Type == AbilityType::Special, parent);
}

CardView& CardViewPoolAdapter::Get(const Guid& abilityId, AbilitySubType abilitySubType, bool isUltimate,
                                   SceneObject& parent) {
    // The ability's id serves twice, as the card's id and as the key of its pose.
    return Get(abilityId, 1, abilityId, abilitySubType, isUltimate, parent);
}

CardView& CardViewPoolAdapter::Get(const Guid& cardId, int level, const Guid& abilityId, AbilitySubType abilitySubType,
                                   bool isUltimate, SceneObject& parent) {
    // Looked up before a view leaves the pool, so an unknown ability throws without taking one.
    const auto& pose = GetCharacterPose(abilityId);
    const auto& lighting = _environmentLoader.GetCurrentSceneLighting();
    // Without scene lighting the colour is None, and the view then leaves its card lighting as it
    // is.
    const auto environmentColor = lighting && lighting->Lighting ? lighting->Lighting->CardColor : CharacterColor::None;
    auto& view = _cardViewPool.GetItem(parent);
    view.Set(level, cardId, pose, _heroColorProvider.GetHeroColor(abilityId),
             _abilityTypeSpriteProvider.GetSprite(abilitySubType), isUltimate, environmentColor);
    _pulledCardViews.push_back(view);
    return view;
}

void CardViewPoolAdapter::Return(CardView& cardView) {
    // Removal doubles as the check: returning the same view twice finds nothing the second time
    // and throws before the view is touched.
    if (std::erase(_pulledCardViews, Ref<CardView>(cardView)) == 0) throw KeyNotFoundException("cardView");
    cardView.ResetCardTransform();
    // The reset does not cover the advantage indicator or the tag, so both are cleared here before
    // the view is pooled.
    cardView.HideCardAdvantage();
    cardView.object().tag = "Untagged";
    _cardViewPool.ReturnItem(cardView);
}

// Views still handed out stay on the list and can be returned afterwards.
void CardViewPoolAdapter::Clear() const { _cardViewPool.Clear(); }

const CardPoseIcons& CardViewPoolAdapter::GetCharacterPose(const Guid& abilityId) const {
    const auto found = _characterPosePoolsMap.find(abilityId);
    if (found == _characterPosePoolsMap.end())
        throw NullReferenceException(fmt::format("No card pose pool with Id {0} exists", abilityId.ToString()));
    // The factory stores only poses that did load, so an entry found here can be dereferenced. The
    // reference lasts as long as the adapter holds the pose.
    return *found->second;
}

} // namespace Korvane::Client
