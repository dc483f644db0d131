/*
 * Shows abilities in reusable views and passes button events on to the delegates. Listeners are
 * attached to the buttons once, in `Initialize`, while `Set` brings the ability and its delegates
 * anew for each use. The events read whatever the view holds at that moment, so a reused view
 * needs no new listeners.
 */
#include "client/heroes/abilities/HeroScreenAbilityViews.h"
#include "combat_engine/state/AbilityState.h"

namespace Korvane::Client {

void HeroScreenAbilityViewBase::Set(const Combat::AbilityState& abilityState, std::shared_ptr<const Sprite> icon,
                                    AbilityViewDelegates delegates) {
    // Builds a state of its own from graph and level, so the caller's may go away after the call.
    _abilityState = std::make_shared<Combat::AbilityState>(abilityState.Graph, abilityState.Level);
    SetIcon(std::move(icon));
    // Appends, so a view that is set twice without a return to its pool reports to both.
    _delegates.push_back(std::move(delegates));
}

void HeroScreenAbilityViewBase::ListenToHover(HoverableButton& button) {
    Listen(button.HoverStarted, [this] { Report(&AbilityViewDelegates::HoverStart); });
    // `HoverEnd` takes no arguments and so cannot go through `Report`; it loops over a copy for
    // the same reason.
    Listen(button.HoverEnded, [this] {
        for (const auto& delegates : std::vector(_delegates))
            if (delegates.HoverEnd) delegates.HoverEnd();
    });
}

void HeroScreenAbilityViewBase::ListenToClick(Button& button) {
    Listen(button.Clicked, [this] { Report(&AbilityViewDelegates::OnClick); });
}

/// Works on copies, for a delegate may refill the container and with it this view.
void HeroScreenAbilityViewBase::Report(decltype(&AbilityViewDelegates::OnClick) delegate) {
    // Holding the pointer keeps the old state alive for the remaining delegates, even if one of
    // them sets this view anew.
    const auto state = _abilityState;
    for (const auto& delegates : std::vector(_delegates))
        if (delegates.*delegate) (delegates.*delegate)(*this, *state);
}

void HeroScreenActiveAbilityView::Initialize() {
    ListenToHover(*_button);
    ListenToClick(*_button);
}

void HeroScreenActiveAbilityView::Set(const Combat::AbilityState& abilityState, std::shared_ptr<const Sprite> icon,
                                      AbilityViewDelegates delegates) {
    HeroScreenAbilityViewBase::Set(abilityState, std::move(icon), std::move(delegates));
    _nameText->text = abilityState.Ability->Name;
}

void HeroScreenActiveAbilityView::SetLocked(bool isLocked, int tierRequired) {
    _button->interactable = !isLocked;
    _lockGameObject->SetActive(isLocked);
    // Without a tier the text stays as it was, which is why `OnPulledFromPool` clears it
    // separately.
    if (tierRequired > 0) _lockText->text = "TIER " + std::to_string(tierRequired);
}

void HeroScreenActiveAbilityView::OnPulledFromPool() {
    ShowAbilityLevels();
    SetLocked(false);
    _lockText->text.clear();
}

void HeroScreenLandingAbilityView::Set(const Combat::AbilityState& abilityState, std::shared_ptr<const Sprite> icon,
                                       AbilityViewDelegates delegates) {
    HeroScreenAbilityViewBase::Set(abilityState, std::move(icon), std::move(delegates));
    SetTitle(abilityState.Ability->Name);
    SetDescription(abilityState.Ability->Description);
}

} // namespace Korvane::Client
