/*
 * Connects the automatic battle controls to a shared AutoCombatModel. The toggle writes the input
 * mode and the mode buttons write the AI behaviour. The AI presenter listens to both values, so a
 * click reaches the button highlight through the model and not directly.
 */
#include "client/combat_hud/classic/AutoCombatPresenters.h"
#include "client/combat/analytics/LevelStateAnalytics.h"
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "common/container/ServiceLocator.h"

namespace Korvane::Client {
using Combat::AiBehaviour;

void AutoCombatInputModePresenter::Initialize(std::shared_ptr<AutoCombatModel> model) {
    // Set silently so that showing the stored mode does not count as a player's toggle, which
    // would write the model and log an event.
    _toggle->SetSilently(model->InputMode.Value() == PlayerInputMode::Auto);
    Listen(_toggle->Changed, [model](bool isOn) {
        model->InputMode.Set(isOn ? PlayerInputMode::Auto : PlayerInputMode::Manual);
        GuardAnalytics([] { ServiceLocator<IAnalyticsAdapter>::Service().LogEvent(CreateAutoPlayToggleEvent()); });
    });
}

void AutoCombatModeButton::Initialize(std::function<void(AiBehaviour)> onClick) {
    // The behaviour is read from the button at the click, so one callback type serves all the
    // buttons.
    Listen(_button->Clicked, [this, onClick = std::move(onClick)] { onClick(_autoAiBehaviour); });
}

void AutoCombatAiModePresenter::Initialize(std::shared_ptr<AutoCombatModel> model) {
    Listen(model->AutoAiBehaviour.Changed, [this](auto&, auto& current) { SetActiveButton(current); });
    Listen(model->InputMode.Changed, [this](auto&, auto& current) { RefreshActive(current); });
    for (const auto& button : _autoCombatModeButtons)
        button->Initialize([model](AiBehaviour behaviour) { model->AutoAiBehaviour.Set(behaviour); });
    // The listeners above report changes only, so the present values are applied once by hand.
    SetActiveButton(model->AutoAiBehaviour);
    RefreshActive(model->InputMode);
}

void AutoCombatAiModePresenter::SetActiveButton(AiBehaviour behaviour) {
    for (const auto& button : _autoCombatModeButtons) button->SetAsActive(button->AutoAiBehaviour() == behaviour);
}

} // namespace Korvane::Client
