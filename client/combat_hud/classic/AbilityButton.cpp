/*
 * Turns raw clicks and hovers into an ability message and tooltip events, and shows whether the
 * ability can be used and how long it must wait. SetAbilityState supplies the ability and level
 * that the hover handler passes on.
 */
#include "client/combat_hud/classic/AbilityButton.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "combat_engine/classic/AiInputStrategy.h"
#include "common/container/ServiceLocator.h"

namespace Korvane::Client {

void AbilityButton::Initialize(int abilityIndex) {
    Listen(_button->Clicked, [abilityIndex] {
        ServiceLocator<ITinyMessengerService>::Service().Publish(AbilityButtonClickedMessage(abilityIndex));
    });
    Listen(_button->HoverStarted, [this] {
        // Until SetAbilityState has stored an ability, hovering reports nothing.
        if (_ability) HoverStarted(_tooltipAnchor->WorldPosition(), *_ability, _level);
    });
    Listen(_button->HoverEnded, [this] { HoverEnded(); });
}

void AbilityButton::SetAbilityState(const Combat::AbilityState& state) {
    // Stored before SetCooldown runs, since that method reads the ability's full cooldown.
    _ability = state.Ability;
    _level = state.OriginalLevel;
    SetButtonInteractability(Combat::Classic::IsOffered(state));
    SetCooldown(state.CurrentCooldown);
}

void AbilityButton::SetButtonInteractability(bool value) {
    _button->interactable = value;
    _icon->object().SetActive(value);
    _button->image->color = value ? Color() : _background->color;
}

void AbilityButton::SetCooldown(int turns) {
    _cooldownText->object().SetActive(turns != 0);
    _cooldownText->text = std::to_string(turns);
    // With a cooldown of 4 and 1 turn left the icon is filled to 0.75. An ability without a
    // cooldown is always full, which also avoids dividing by zero.
    _icon->fill = _ability->Cooldown > 0 ? 1 - float(turns) / float(_ability->Cooldown) : 1;
}

} // namespace Korvane::Client
