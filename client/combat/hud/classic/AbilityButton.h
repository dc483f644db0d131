#pragma once
#include "client/foundation/messages/ITinyMessage.h"
#include "client/widgets/tooltips/HoverableButton.h"
#include "model/abilities/Ability.h"

namespace Korvane::Combat {
class AbilityState;
}

namespace Korvane::Client {
class ITinyMessengerService;

/// The player has chosen one of the current hero's active abilities, counted from 0.
struct AbilityButtonClickedMessage : SimpleTinyMessageBase {
    explicit AbilityButtonClickedMessage(int abilityIndex) : AbilityIndex(abilityIndex) {}
    int AbilityIndex;
};

/// One ability of a Classic battle. A tap publishes an `AbilityButtonClickedMessage`.
class AbilityButton : public Component {
public:
    void Construct(ITinyMessengerService& messenger) { _messenger = &messenger; }

    Event<const SceneObject&, const Model::Ability&> HoverStarted; // with the point for the tooltip's arrow
    Event<> HoverEnded;

    void Initialize(int abilityIndex);
    void Show(bool state) { object().SetActive(state); }
    void SetAbilityState(const Combat::AbilityState& state);
    void SetIcon(const std::shared_ptr<const Sprite>& sprite) { _icon->sprite = _background->sprite = sprite; }
    /// Does nothing while the graphics are hidden.
    void SetButtonInteractability(bool value);
    /// Shows the turns left to wait.
    void SetCooldown(int turns);

    // ---- for the tutorial
    /// A button with hidden graphics keeps its place in the row, and takes no taps.
    void ShowGraphics(bool value);
    /// Calls `onClick` once, after the next click has published its message.
    void SetupWaitForClick(std::function<void()> onClick) { _clickWaiters.push_back(std::move(onClick)); }

    BOOST_DESCRIBE_CLASS(AbilityButton, (Component), (), (),
                         (_icon, _background, _button, _cooldownText, _tooltipAnchor, _specialFrame))

private:
    void SetCooldownText(int turns);
    void SetCooldownFill(float current, float full);
    void OnButtonClicked();

    Ref<Image> _icon, _background; // the background is the darkened icon
    Ref<HoverableButton> _button;
    Ref<Label> _cooldownText;
    Ref<SceneObject> _tooltipAnchor;
    Ref<SceneObject> _specialFrame; // marks a Special that can be used
    ITinyMessengerService* _messenger = nullptr;
    int _abilityIndex = 0;
    std::shared_ptr<const Model::Ability> _ability;
    std::vector<std::function<void()>> _clickWaiters;
};

} // namespace Korvane::Client
