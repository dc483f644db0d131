/*
 * Extends the portrait to a full card and runs the unlocking of a hero from the tap to the end of
 * the animation. UpdateItem derives everything from the model, and the progress bar decides
 * whether a tap unlocks or is reported to listeners. While an unlocking runs, _unlockingHero holds
 * back refreshes for that hero, so the card keeps its old look until the animation is over.
 */
#include "client/heroes/collection/HeroCollectionListItem.h"
#include "client/foundation/dialogs/overlays/SpinnerOverlay.h"
#include "client/foundation/screens/UiBase.h"
#include "client/foundation/text/Presentation.h"
#include "client/heroes/collection/HeroCollectionListItemAssets.h"
#include "client/presentation/heroes/CharacterExtensions.h"
#include "client/services/progression/Promotion.h"
#include "client/services/progression/Unlocking.h"
#include "client/services/roster/ICharacterService.h"
#include "engine/animation/tween/Tween.h"

namespace Korvane::Client {

// Clamps every channel, alpha included: with a factor of 2.5, 0.2 becomes 0.5 and 0.5 stops at 1.
static Color Brighten(const Color& color, float factor) {
    return {Clamp01(color.r * factor), Clamp01(color.g * factor), Clamp01(color.b * factor), Clamp01(color.a * factor)};
}

void HeroCollectionListItem::Construct(IResourceFacade& resourceFacade, ICharacterService& characterService) {
    _resourceFacade = &resourceFacade;
    _characterService = &characterService;
}

void HeroCollectionListItem::Initialize(std::shared_ptr<const HeroCollectionListItemAssets> assets) {
    // The base stores the assets that the next line reads, so it has to run first.
    HeroIconView::Initialize(std::move(assets));
    _starsBar->Initialize(Assets->ColorSettings);
    Listen(_itemButton->Clicked, [this] { OnItemClicked(); });
}

void HeroCollectionListItem::UpdateItem() {
    // Both pointers are null on a card without a hero, so such a card returns here too.
    if (_unlockingHero == CharacterModel) return; // refreshed when the animation has ended
    // The card has been given another hero, and the old animation must not go on over it.
    if (_unlockingHero) StopUnlocking();
    HeroIconView::UpdateItem();
    const auto& combatant = CharacterModel->PlayerCombatant.Value();
    _starsBar->SetProgress(combatant ? combatant->Stars : 0);
    _starsBar->object().SetActive(bool(combatant));
    _textPower->text = combatant ? ToPresentation(combatant->Power) : "0";
    _powerContainer->SetActive(bool(combatant));
    // Sets _isUnlockable, which the call below needs. The base update has just passed false for
    // it.
    UpdateProgressBar();
    UpdateUnlockableState(_isUnlockable, !combatant);
    _textHeroName->text = GetFirstName(*CharacterModel->Blueprint);
    _textHeroTeam->text = GetTeamTag(*CharacterModel);
}

void HeroCollectionListItem::UpdateProgressBar() {
    const auto& hero = *CharacterModel;
    const auto tokens = _resourceFacade->Get(hero.Blueprint->HeroAttributes->TokenResourceId).Amount();
    // At maximum stars there is no further goal, so the needed amount is not asked for and 0 is
    // passed.
    const bool isMaxStarred = hero.IsUnlocked() && _characterService->Promotion().IsAtMaxStars(hero);
    _progressBar->SetTokensPresentation(isMaxStarred, tokens,
                                        isMaxStarred ? 0 : _characterService->GetTokensNeededToProgress(hero));
    _isUnlockable = !hero.IsUnlocked() && _progressBar->IsFilled();

    const auto color = hero.IsUnlocked() ? hero.PlayerCombatant.Value()->Color : CharacterColor::None;
    _progressBar->SetFillImage(Assets->GetProgressBarBackground(color));
    // Without a palette, or on an unlockable card, the text gets the default colour. A locked
    // hero's factor of 1 leaves the palette colour as it is, within the clamp.
    const auto* palette = (*Assets->ColorSettings)[color];
    _progressBar->SetTextColor(_isUnlockable || !palette
                                   ? Color()
                                   : Brighten(palette->TextColor, hero.IsUnlocked() ? TextColorMultiplier : 1));
}

void HeroCollectionListItem::UpdateUnlockableState(bool isUnlockable, bool isLocked) {
    HeroIconView::UpdateUnlockableState(isUnlockable, isLocked);
    _textUnlock->SetActive(isUnlockable);
    // An earlier unlocking may have faded this label to 0.
    _textUnlock->alpha = 1;
}

void HeroCollectionListItem::OnReturnedToPool() {
    StopUnlocking();
    object().tag = "Untagged"; // the tutorial may have tagged it
    HeroIconView::OnReturnedToPool();
}

// ---- unlocking

void HeroCollectionListItem::OnItemClicked() {
    // The event gets its own copy of the pointer, which keeps the hero alive if a listener causes
    // CharacterModel to be cleared. Taps during an unlocking do nothing.
    if (!_isUnlockable)
        Clicked(std::shared_ptr(CharacterModel)); // a listener may return this card to its pool
    else if (!_unlockingHero)
        Start(Unlock());
}

/// The request belongs to the service, so the hero is unlocked even if this routine is stopped.
Routine HeroCollectionListItem::Unlock() {
    // Set before the first wait, because the hero's change during the request triggers UpdateItem.
    _unlockingHero = CharacterModel;
    co_await TryAwait(AwaitBehindSpinner(_characterService->Unlocking().Unlock(CharacterModel)),
                      "[HeroCollectionListItem] Unlock");
    // If the hero is still locked after the request, the animation is skipped and the card is only
    // refreshed.
    if (_unlockingHero->IsUnlocked()) {
        Copy(*_celebration, object().GetInParents<UiBase>()->object()).Play(*_unlockingHero, object());
        Tween::To(*_textUnlock, &SceneObject::alpha, 0, 0.5);
        const Property burn{&MaterialProperties::Value, &MaterialProperties::SetValue};
        // Runs from the 0.8 of an unlockable card to the 0 of an unlocked one, so the refresh
        // afterwards causes no jump. Only this tween is awaited; the label's fade is half as long.
        co_await Tween::To(*_burnMaterialProperties, burn, 0, 1, {.ease = Ease::InOutSine}).Ended();
    }
    // Must be cleared first, or UpdateItem would return at once for this hero.
    _unlockingHero = nullptr;
    UpdateItem();
}

void HeroCollectionListItem::StopUnlocking() {
    StopAll();
    KillTweens(*_textUnlock);
    KillTweens(*_burnMaterialProperties);
    _unlockingHero = nullptr;
}

} // namespace Korvane::Client
