/*
 * Shows one ability's state on a button and reports clicks and hovers. SetAbilityState stores the
 * ability and then refreshes the interactability and the cooldown, both of which read it. A click
 * goes out as a message carrying the index given to Initialize, and then to those waiting for it.
 */
#include "client/combat/hud/classic/AbilityButton.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "combat_engine/classic/ClassicMode.h"

namespace Korvane::Client {

void AbilityButton::Initialize(int abilityIndex) {
    _abilityIndex = abilityIndex;
    Listen(_button->Clicked, [this] { OnButtonClicked(); });
    Listen(_button->HoverStarted, [this] {
        // Until a state has been set there is no ability to describe.
        if (_ability) HoverStarted(*_tooltipAnchor, *_ability);
    });
    Listen(_button->HoverEnded, [this] { HoverEnded(); });
}

void AbilityButton::OnButtonClicked() {
    const auto waiters = std::exchange(_clickWaiters, {}); // those added from here on wait for the next click
    _messenger->Publish(AbilityButtonClickedMessage(_abilityIndex));
    for (const auto& onClick : waiters) onClick();
}

void AbilityButton::SetAbilityState(const Combat::AbilityState& state) {
    // Must come first: the special frame needs the ability's type, and the fill needs its full
    // cooldown.
    _ability = state.Ability;
    SetButtonInteractability(Combat::Classic::IsOffered(state));
    SetCooldown(state.CurrentCooldown);
}

void AbilityButton::SetButtonInteractability(bool value) {
    if (!_background->object().active()) return;
    _button->interactable = value;
    _button->image->color = value ? Color() : _background->color;
    _icon->object().SetActive(value);
    _specialFrame->SetActive(value && _ability && _ability->Type == Model::AbilityType::Special);
}

void AbilityButton::SetCooldown(int turns) {
    SetCooldownText(turns);
    SetCooldownFill(float(turns), _ability ? float(_ability->Cooldown) : 0);
}

void AbilityButton::SetCooldownText(int turns) {
    _cooldownText->object().SetActive(turns != 0);
    _cooldownText->text = std::to_string(turns);
}

// The icon fills up as the wait runs down: 1 turn left of 4 gives 0.75. An ability without a
// cooldown is full, which also avoids a division by zero.
void AbilityButton::SetCooldownFill(float current, float full) { _icon->fill = full > 0 ? 1 - current / full : 1; }

void AbilityButton::ShowGraphics(bool value) {
    for (const auto& graphic : {_button->image, _background, _icon}) graphic->object().SetActive(value);
    // The loop also activates the icon of a button that cannot be used, so its look is worked out
    // again. After hiding, this call returns early.
    SetButtonInteractability(_button->interactable);
}

} // namespace Korvane::Client
