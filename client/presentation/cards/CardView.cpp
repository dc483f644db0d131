/*
 * Dresses a card for its ability and turns pointer events into taps, long taps and drags.
 * Construct must come first, for the handlers, the effect factory and the colours start as null
 * pointers. A press records its finger, and later events count only if they come from that finger;
 * they then go to the tap or the drag handler. Height and scale of the body have a tween each, so
 * one can be replaced while the other runs on. ResetCardTransform brings a used card back to a
 * neutral state for its next use.
 */
#include "client/presentation/cards/CardView.h"
#include "client/foundation/settings/ColorSettings.h"
#include "client/presentation/cards/CardAnimationComponent.h"
#include "client/presentation/cards/CardEffectFactory.h"
#include "client/presentation/cards/input/DragHandler.h"
#include "client/presentation/cards/input/TapHandler.h"
#include "client/presentation/heroes/CharacterCardLoader.h"
#include "engine/input/Input.h"
#include "engine/stage/ParticleSystem.h"
#include "engine/ui/Canvas.h"

namespace Korvane::Client {

static constexpr double SelectionMoveSeconds = 0.25, BodyScaleSeconds = 0.12;
static constexpr float UnselectedOffset = -20, PressedScale = 0.93f, DraggedScale = 1.12f;

void CardView::Construct(TapHandler& tapHandler, DragHandler& dragHandler, const ICardEffectFactory& cardEffectFactory,
                         const ColorSettings& colorSettings) {
    _tapHandler = &tapHandler;
    _dragHandler = &dragHandler;
    _cardEffectFactory = &cardEffectFactory;
    _colorSettings = &colorSettings;
}

CardAnimationComponent& CardView::CardAnimationComponent() const { return *_cardAnimationComponent; }

// ---- appearance

void CardView::Set(int cardLevel, const Guid& cardId, const CardPoseIcons& cardPoseIcons, CharacterColor characterColor,
                   std::shared_ptr<const Sprite> abilityTypeSprite, bool isUltimate, CharacterColor environmentColor) {
    CardId = cardId;
    // An ultimate shows its own frame whatever its level is.
    InitFrames(cardLevel, isUltimate);
    for (const auto& effect : _ultimateVfxObjects) effect->SetActive(isUltimate);
    SetCardPose(cardPoseIcons, characterColor);
    // Must follow SetCardPose, which gives the portrait a new material. In the other order the
    // colours would go to the old material and be lost.
    SetCardColor(characterColor, environmentColor);
    SetAbilityTypeIcon(std::move(abilityTypeSprite));
}

void CardView::SetAbilityTypeIcon(std::shared_ptr<const Sprite> sprite) {
    _abilityTypeIcon->sprite = std::move(sprite);
}

void CardView::InitFrames(int cardLevel, bool isUltimate) {
    _ultimateFrame->SetActive(isUltimate);
    // Frames count from 1: level 2 of three frames gives off, on, off. A level outside the list
    // shows none of them.
    for (int level = 1; const auto& frame : _frames) frame->SetActive(cardLevel == level++ && !isUltimate);
}

void CardView::SetCardPose(const CardPoseIcons& icons, CharacterColor characterColor) {
    // A copy for this card, so that its textures and colours do not change the shared source.
    const auto material = std::make_shared<Material>(*_materialHeroPortraitSource);
    material->textures["_MainTex"] = icons.Base;
    // Colour maps are listed from Red on, so Red gives index 0, and values before Red are raised
    // to 0 as well. If the list is too short, the map of the source material stays.
    const int colorIndex = std::max(0, int(characterColor) - int(CharacterColor::Red));
    if (colorIndex < std::ssize(icons.Colors)) material->textures["_ColorMap"] = icons.Colors[colorIndex];
    material->textures["_LightingMap"] = icons.Lighting;
    material->textures["_EffectMap"] = icons.Effect;
    _cardHeroPoseImage->texture = icons.Base;
    _cardHeroPoseImage->material = material;
}

void CardView::SetCardColor(CharacterColor characterColor, CharacterColor environmentColor) {
    auto& colors = _cardHeroPoseImage->material->colors;
    if (const auto* hero = (*_colorSettings)[characterColor]) {
        _cardBackground->color = hero->CardColor;
        colors["_FxLightingColor"] = hero->CardVfxColor;
    }
    // Without an environment colour the material keeps the lighting colour copied from its source.
    if (const auto* environment = (*_colorSettings)[environmentColor];
        environment && environmentColor != CharacterColor::None)
        colors["_CardLightingColor"] = environment->CardLightingColor;
}

void CardView::DisableUltimateVisualEffects() {
    for (const auto& effect : _ultimateVfxObjects) effect->SetActive(false);
}

void CardView::ResetCardTransform() {
    // Comes before the transforms are reset: it stops the running timeline and applies the end of
    // the unlock one, which could otherwise overwrite the neutral values.
    EnableCardStateWithoutAnimation();
    ClearCardEffect();
    for (auto* part : {&object(), _cardTransform.get(), _cardContentTransform.get()}) {
        // A tween still running would move the part away again after the reset.
        KillTweens(*part);
        part->position = part->angles = vec3(0);
        part->scale = vec3(1);
        part->alpha = 1;
    }
    for (const auto& effect : _vfxObjects) effect->SetActive(false);
    // With no finger recorded, late events of an old press are ignored.
    _finger.reset();
}

// ---- selection and effects

void CardView::MoveToUnselectedPosition() { MoveBodyTo(UnselectedOffset); }

void CardView::MoveBodyTo(float y) {
    // The earlier move is dropped, or two tweens would pull the body to different heights. The new
    // one starts from wherever the body is now.
    _moveTween.Kill();
    _moveTween = Tween::To(*_cardTransform, SubField{&Transform::position, &vec3::y}, y, SelectionMoveSeconds);
}

void CardView::ScaleBodyTo(float scale) {
    _scaleTween.Kill();
    _scaleTween = Tween::To(*_cardTransform, &Transform::scale, vec3(scale), BodyScaleSeconds, {.ease = Ease::OutBack});
}

void CardView::AddCardEffect(CardEffect effect) {
    ClearCardEffect();
    _currentEffect = _cardEffectFactory->GetInstanceOfEffect(effect, *_cardTransform);
    // The first sibling lies below the others, so the glow stays behind the card's face.
    if (_currentEffect) _currentEffect->SetFirstSibling();
    ScaleBodyTo(1); // a held card comes up again
}

void CardView::ClearCardEffect() {
    if (_currentEffect) _currentEffect->Destroy();
}

void CardView::DisplayCardAdvantage() {
    _vfxAdvantageIndicator->object().SetActive(true);
    _vfxAdvantageIndicator->Play();
}

void CardView::HideCardAdvantage() { _vfxAdvantageIndicator->object().SetActive(false); }

void CardView::MoveStarted() {
    // Siblings later in the order lie on top, so the dragged card covers its neighbours.
    object().SetLastSibling();
    ScaleBodyTo(DraggedScale);
}

// ---- locks

void CardView::EnableCardState() {
    // Input returns at once and does not wait for the unlock timeline to end.
    EnableCardInteraction();
    _cardAnimationComponent->PlayUnlockAnimation();
}

void CardView::DisableCardState() {
    DisableCardInteraction();
    _cardAnimationComponent->PlayLockAnimation();
}

void CardView::EnableCardStateWithoutAnimation() {
    EnableCardInteraction();
    _cardAnimationComponent->SkipToLockState(false);
}

void CardView::DisableCardStateWithoutAnimation() {
    DisableCardInteraction();
    _cardAnimationComponent->SkipToLockState(true);
}

// ---- input

/// Whether the system has taken the finger away.
static bool IsCanceled(int finger) {
    const auto& touches = Input::Get().touches;
    const auto touch = std::ranges::find(touches, finger, &Touch::finger);
    // A finger that is no longer listed counts as not cancelled, so its drag ends normally.
    return touch != touches.end() && touch->phase == Touch::Phase::Canceled;
}

void CardView::OnPointer(PointerEventType type, const PointerEvent& event) {
    // Handled before the finger check, because a press is what sets the finger.
    if (type == PointerEventType::Down) return OnPressed(event);
    if (event.finger != _finger) return;
    switch (type) {
    case PointerEventType::Up:
    case PointerEventType::Exit: // e.g. below a dialog that has opened
        _tapHandler->Release();
        // A card being dragged keeps its larger scale until MoveEnded.
        if (!_dragHandler->IsDragging(*this)) ScaleBodyTo(1);
        break;
    case PointerEventType::Click:
        // A click during a drag, even of another card, is no tap. The handler also gets the
        // seconds since the press.
        if (!_dragHandler->IsDragging()) _tapHandler->Tap(CardId, Input::Get().time - _pressTime);
        break;
    case PointerEventType::BeginDrag:
        // The long tap started by the press must not fire once the finger drags the card.
        _tapHandler->CancelLongTap();
        _dragHandler->OnBeginDragging(*this);
        break;
    case PointerEventType::Drag: // the first delta includes the way to the drag threshold
        // The exchange returns the old position while storing the new one. Pressed at x = 100 and
        // dragged to 112, then 115, the card gets 12 and then 3.
        _dragHandler->OnDragging(*this, event.position - std::exchange(_lastPointerPosition, event.position),
                                 IsNearHand(event));
        break;
    case PointerEventType::EndDrag:
        _dragHandler->OnEndDragging(*this, !IsCanceled(event.finger));
        break;
    default:
        break;
    }
}

void CardView::OnPressed(const PointerEvent& event) {
    // A second finger is ignored while a card is dragged, so it cannot take over the finger
    // recorded for the drag.
    if (_dragHandler->IsDragging()) return;
    _finger = event.finger;
    _pressTime = Input::Get().time;
    _lastPointerPosition = event.position;
    // The finger, time and position are stored even when tap input is off, so drags still work.
    // Only the press effect and the long tap are left out.
    if (!_tapHandler->IsInputEnabled()) return;
    // The press scale is set at once, and a running scale tween would overwrite it.
    _scaleTween.Kill();
    _cardTransform->scale = vec3(PressedScale);
    _tapHandler->StartLongTapAsync(CardId);
}

bool CardView::IsNearHand(const PointerEvent& event) const {
    // True while the pointer is less than one card height up in the card's own space. With a
    // height of 300, 299 is near and 300 is not; there is no lower limit.
    return ScreenToLocal(event.position, object(), event.camera).y < object().size.y;
}

} // namespace Korvane::Client
