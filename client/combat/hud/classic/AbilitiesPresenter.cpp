/*
 * Feeds the row of ability buttons with states and icons, and shows a tooltip for the button being
 * hovered. A button's position in the list is its ability index, and it ties together the states,
 * the icons and the clicks. Initialize has to run before Show, which reads the battle model stored
 * there.
 */
#include "client/combat/hud/classic/AbilitiesPresenter.h"
#include "client/combat/hud/classic/AbilityButton.h"
#include "client/services/battle/CombatModels.h"
#include "client/widgets/tooltips/AbilityTooltipPresenter.h"
#include "combat_engine/state/AbilityState.h"
#include "engine/animation/tween/Tween.h"
#include <fmt/format.h>

namespace Korvane::Client {

void AbilitiesPresenter::Initialize(std::shared_ptr<const AutoCombatModel> model) {
    _autoCombatModel = std::move(model);
    _abilityTooltip->Initialize();
    _abilityTooltip->Show(false);
    for (int index = 0; const auto& button : _abilityButtons) {
        button->Initialize(index++);
        Listen(button->HoverStarted, [this](const SceneObject& target, const Model::Ability& ability) {
            ShowAbilityTooltip(target.WorldPosition(), ability);
        });
        Listen(button->HoverEnded, [this] { _abilityTooltip->Show(false); });
    }
}

void AbilitiesPresenter::Show(bool state) {
    constexpr double PopSeconds = 0.2, Stagger = 0.04;
    // The mode is read at the time of the call; this class does not listen for later changes.
    const bool isShown = state && _autoCombatModel->InputMode.Value() == PlayerInputMode::Manual;
    object().SetActive(isShown);
    if (!isShown) return;
    for (int index = 0; const auto& button : _abilityButtons) {
        // A pop still running from an earlier call would fight with the new one over the scale.
        KillTweens(button->object());
        button->object().scale = vec3(0);
        // The fourth button, index 3, starts after 0.12 seconds.
        Tween::To(button->object(), &Transform::scale, vec3(1), PopSeconds,
                  {.ease = Ease::OutBack, .delay = Stagger * index++});
    }
}

void AbilitiesPresenter::SetAbilities(const Character& character, std::span<const Combat::AbilityState> states) {
    SetAbilityStates(states);
    SetAbilityIcons(character);
}

void AbilitiesPresenter::SetAbilityStates(std::span<const Combat::AbilityState> states) {
    for (std::size_t i = 0; i < _abilityButtons.size(); ++i) {
        // States beyond the last button are ignored.
        _abilityButtons[i]->Show(i < states.size());
        if (i < states.size()) _abilityButtons[i]->SetAbilityState(states[i]);
    }
}

void AbilitiesPresenter::SetAbilityIcons(const Character& character) {
    SetAbilityIcons(_iconsLoader->LoadActiveAbilityIcons(character));
}

void AbilitiesPresenter::SetAbilityIcons(const AbilityIcons& icons) {
    // With fewer icons than buttons, the remaining buttons keep the icon they had. The bound also
    // keeps the fallback index inside the list.
    for (std::size_t i = 0; i < std::min(_abilityButtons.size(), icons.size()); ++i)
        _abilityButtons[i]->SetIcon(icons[ValidateIconIndex(icons, i)]);
}

std::size_t AbilitiesPresenter::ValidateIconIndex(const AbilityIcons& icons, std::size_t index) {
    // Names count from 1 and buttons from 0, so button 0 looks for the prefix followed by 1. A
    // matching name wins over the order in which the icons were loaded.
    const auto name = fmt::format("{0}{1}", AbilityIconNamePrefix, index + 1);
    const auto named = std::ranges::find_if(icons, [&](const auto& icon) { return icon->name.starts_with(name); });
    return named != icons.end() ? named - icons.begin() : index;
}

void AbilitiesPresenter::ShowAbilityTooltip(vec3 position, const Model::Ability& ability) {
    _abilityTooltip->Show(true);
    _abilityTooltip->Set(position, ability);
}

} // namespace Korvane::Client
