#pragma once
#include "common/numbers/Guid.h"
#include "engine/animation/tween/Tween.h"
#include "engine/input/Pointer.h"
#include "engine/ui/Graphic.h"
#include "model/heroes/Character.h"

namespace Engine {
class ParticleSystem;
}

namespace Korvane::Client {
using namespace Engine;
using Model::CharacterColor;
class CardAnimationComponent;
class DragHandler;
class ICardEffectFactory;
class TapHandler;
enum class CardEffect;
struct CardPoseIcons;
struct ColorSettings;

/// One ability card, in the hand or on the hero screen. Take it from a `CardViewPoolAdapter`.
class CardView : public PointerHandler {
public:
    Guid CardId; // on the hero screen, the id of the ability

    void Construct(TapHandler& tapHandler, DragHandler& dragHandler, const ICardEffectFactory& cardEffectFactory,
                   const ColorSettings& colorSettings);
    /// The environment's colour may be `None`.
    void Set(int cardLevel, const Guid& cardId, const CardPoseIcons& cardPoseIcons, CharacterColor characterColor,
             std::shared_ptr<const Sprite> abilityTypeSprite, bool isUltimate, CharacterColor environmentColor);
    /// Shows the frame of a level from 1 to 3, or the ultimate's.
    void InitFrames(int cardLevel, bool isUltimate);
    void SetAbilityTypeIcon(std::shared_ptr<const Sprite> sprite);
    void DisableUltimateVisualEffects();
    /// Undoes all animations, effects and locks.
    void ResetCardTransform();

    vec3 AbilityIconTypePosition() const { return _abilityTypeIcon->object().WorldPosition(); }
    const std::shared_ptr<const Sprite>& AbilityIconTypeSprite() const { return _abilityTypeIcon->sprite; }
    Client::CardAnimationComponent& CardAnimationComponent() const;

    // ---- selection and effects
    void ResetPosition() { MoveBodyTo(0); }
    void MoveToUnselectedPosition();
    /// Replaces the current effect.
    void AddCardEffect(CardEffect effect);
    void ClearCardEffect();
    void DisplayCardAdvantage();
    void HideCardAdvantage();
    /// Lifts the card above its siblings until `MoveEnded`.
    void MoveStarted();
    void MoveEnded() { ScaleBodyTo(1); }

    // ---- input and locks. Without interaction the pointer passes through to what is behind the card.
    void EnableCardInteraction() { _cardInteractionImage->receivesPointer = true; }
    void DisableCardInteraction() { _cardInteractionImage->receivesPointer = false; }
    bool IsInteractable() const { return _cardInteractionImage->receivesPointer; }
    void EnableCardState();
    void DisableCardState();
    void EnableCardStateWithoutAnimation();
    void DisableCardStateWithoutAnimation();

    bool Handles(PointerEventType) const override { return true; }
    void OnPointer(PointerEventType type, const PointerEvent& event) override;

    BOOST_DESCRIBE_CLASS(CardView, (PointerHandler), (), (),
                         (_cardAnimationComponent, _cardBackground, _cardInteractionImage, _cardHeroPoseImage,
                          _materialHeroPortraitSource, _cardTransform, _cardContentTransform, _abilityTypeIcon, _frames,
                          _ultimateFrame, _vfxObjects, _ultimateVfxObjects, _vfxAdvantageIndicator))

private:
    void SetCardPose(const CardPoseIcons& icons, CharacterColor characterColor);
    void SetCardColor(CharacterColor characterColor, CharacterColor environmentColor);
    void MoveBodyTo(float y);
    void ScaleBodyTo(float scale);
    void OnPressed(const PointerEvent& event);
    bool IsNearHand(const PointerEvent& event) const;

    Ref<Client::CardAnimationComponent> _cardAnimationComponent;
    Ref<Image> _cardBackground, _cardInteractionImage, _abilityTypeIcon;
    Ref<RawImage> _cardHeroPoseImage;
    std::shared_ptr<const Material> _materialHeroPortraitSource;
    Ref<SceneObject> _cardTransform;        // the body: moved by selection, scaled by presses and drags
    Ref<SceneObject> _cardContentTransform; // inside the body: moved by timelines
    std::vector<Ref<SceneObject>> _frames;  // by level
    Ref<SceneObject> _ultimateFrame;
    std::vector<Ref<SceneObject>> _vfxObjects; // activated by timelines
    std::vector<Ref<SceneObject>> _ultimateVfxObjects;
    Ref<ParticleSystem> _vfxAdvantageIndicator;

    TapHandler* _tapHandler = nullptr;
    DragHandler* _dragHandler = nullptr;
    const ICardEffectFactory* _cardEffectFactory = nullptr;
    const ColorSettings* _colorSettings = nullptr;
    Ref<SceneObject> _currentEffect;
    Tween _moveTween, _scaleTween;
    std::optional<int> _finger; // the latest to press the card; others are ignored
    double _pressTime = 0;      // by `Input::time`
    vec2 _lastPointerPosition{0};
};

} // namespace Korvane::Client
