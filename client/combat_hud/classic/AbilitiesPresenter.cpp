/*
 * Drives the row of ability buttons and the one tooltip they share. Initialize must run first,
 * because it stores the model that Show reads and gives each button its index. SetAbilities then
 * fills the buttons by position from a hero's active abilities.
 */
#include "client/combat_hud/classic/AbilitiesPresenter.h"
#include "client/combat_hud/CombatModels.h"
#include "client/combat_hud/classic/AbilityButton.h"
#include "client/combat_hud/tooltips/AbilityTooltipPresenter.h"
#include "client/heroes/assets/AbilityIconsLoader.h"
#include "common/container/ServiceLocator.h"
#include "engine/animation/tween/Tween.h"

namespace Korvane::Client {

void AbilitiesPresenter::Initialize(std::shared_ptr<const AutoCombatModel> model) {
    _autoCombatModel = std::move(model);
    // The tooltip starts hidden and appears only when a button reports a hover.
    _abilityTooltip->Show(false);
    for (int index = 0; const auto& button : _abilityButtons) {
        button->Initialize(index++);
        Listen(button->HoverStarted, [this](vec3 position, const Model::Ability& ability, int level) {
            _abilityTooltip->Show(true);
            _abilityTooltip->Set(position, ability, level);
        });
        Listen(button->HoverEnded, [this] { _abilityTooltip->Show(false); });
    }
}

void AbilitiesPresenter::Show(bool state) {
    constexpr double PopSeconds = 0.2, Stagger = 0.04;
    // The input mode is read at the time of the call, so a later change of mode reaches the row
    // only with the next Show.
    const bool isShown = state && _autoCombatModel->InputMode.Value() == PlayerInputMode::Manual;
    object().SetActive(isShown);
    if (!isShown) return;
    for (int index = 0; const auto& button : _abilityButtons) {
        // A tween left from an earlier Show would compete with the new one for the same scale.
        KillTweens(button->object());
        button->object().scale = vec3(0);
        // Each button starts 0.04 s after the one before: the third waits 0.08 s and is full size
        // at 0.28 s.
        Tween::To(button->object(), &Transform::scale, vec3(1), PopSeconds,
                  {.ease = Ease::OutBack, .delay = Stagger * index++});
    }
}

void AbilitiesPresenter::SetAbilities(const Combat::CombatantState& hero) {
    const auto icons = ServiceLocator<AbilityIconsLoader>::Service().LoadActiveAbilityIcons(*hero.Character);
    for (std::size_t i = 0; i < _abilityButtons.size(); ++i) {
        auto& button = *_abilityButtons[i];
        // With three abilities and five buttons, the last two buttons are hidden and receive no
        // state.
        button.Show(i < hero.ActiveAbilities.size());
        if (i < hero.ActiveAbilities.size()) button.SetAbilityState(hero.ActiveAbilities[i]);
        if (i < icons.size()) button.SetIcon(icons[i]);
    }
}

} // namespace Korvane::Client
