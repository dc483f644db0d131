#pragma once
#include "client/combat_hud/tooltips/HoverableButton.h"
#include "client/foundation/messages/ITinyMessage.h"
#include "model/abilities/Ability.h"

namespace Korvane::Combat {
class AbilityState;
}

namespace Korvane::Client {

/// The player has chosen one of the current hero's active abilities, counted from 0.
struct AbilityButtonClickedMessage : SimpleTinyMessageBase {
    explicit AbilityButtonClickedMessage(int abilityIndex) : AbilityIndex(abilityIndex) {}
    int AbilityIndex;
};

/// One ability of a Classic battle. A tap publishes an `AbilityButtonClickedMessage`.
class AbilityButton : public Component {
public:
    Event<vec3, const Model::Ability&, int> HoverStarted; // the tooltip's world position, the ability and its level
    Event<> HoverEnded;

    void Initialize(int abilityIndex);
    void Show(bool state) { object().SetActive(state); }
    void SetAbilityState(const Combat::AbilityState& state);
    void SetIcon(const std::shared_ptr<const Sprite>& sprite) { _icon->sprite = _background->sprite = sprite; }
    void SetButtonInteractability(bool value);
    /// Shows the turns left to wait. Call it after `SetAbilityState`.
    void SetCooldown(int turns);
    BOOST_DESCRIBE_CLASS(AbilityButton, (Component), (), (),
                         (_icon, _background, _button, _cooldownText, _tooltipAnchor))

private:
    Ref<Image> _icon, _background; // the background is the darkened icon
    Ref<HoverableButton> _button;
    Ref<Label> _cooldownText;
    Ref<SceneObject> _tooltipAnchor;
    std::shared_ptr<const Model::Ability> _ability;
    int _level = 1;
};

} // namespace Korvane::Client
