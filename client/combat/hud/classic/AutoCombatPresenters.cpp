/*
 * Connects the toggle and the play style buttons to one shared AutoCombatModel. Input from the
 * player is written to the model, and the play style row redraws itself from the model's change
 * events, so it also follows changes made elsewhere. Each switch of the toggle is also logged for
 * analytics, with the current level and the type of its island.
 */
#include "client/combat/hud/classic/AutoCombatPresenters.h"
#include "client/combat/hud/classic/AutoPlayToggleEvent.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "client/services/islands/IslandService.h"
#include "common/container/ServiceLocator.h"

namespace Korvane::Client {
using Combat::AiBehaviour;

static void LogToggle(bool isOn) {
    GuardAnalytics([&] {
        const auto& islandId = ServiceLocator<LabyrinthService>::Service().CurrentIslandId.Value();
        const auto type = ServiceLocator<IIslandService>::Service().Get(islandId)->Type;
        ServiceLocator<IAnalyticsAdapter>::Service().LogEvent(
            AutoPlayToggleEvent{.LevelId = ServiceLocator<GlobalStateService>::Service().CurrentDungeonIdState.TryGet(),
                                .LevelType = std::string(NameOf(type)),
                                .Value = isOn});
    });
}

void AutoCombatInputModePresenter::Initialize(std::shared_ptr<AutoCombatModel> model) {
    // Set silently and before listening, so that showing the initial mode is not logged as a
    // choice by the player.
    _toggle->SetSilently(model->InputMode.Value() == PlayerInputMode::Auto);
    // The lambda holds its own shared pointer, which keeps the model alive as long as the listener
    // exists.
    Listen(_toggle->Changed, [model](bool isOn) {
        model->InputMode.Set(isOn ? PlayerInputMode::Auto : PlayerInputMode::Manual);
        LogToggle(isOn);
    });
}

void AutoCombatModeButton::Initialize(std::function<void(AiBehaviour)> onClick) {
    // The style is read at the click, not when the listener is added.
    Listen(_button->Clicked, [this, onClick = std::move(onClick)] { onClick(_autoAiBehaviour); });
}

void AutoCombatAiModePresenter::Initialize(std::shared_ptr<AutoCombatModel> model) {
    Listen(model->AutoAiBehaviour.Changed, [this](auto&, auto& current) { SetActiveButton(current); });
    Listen(model->InputMode.Changed, [this](auto&, auto& current) { RefreshActive(current); });
    // A click does not touch the highlight; that follows from the model's change event.
    for (const auto& button : _autoCombatModeButtons)
        button->Initialize([model](AiBehaviour behaviour) { model->AutoAiBehaviour.Set(behaviour); });
    // The listeners report changes alone, so the current values are applied once by hand.
    SetActiveButton(model->AutoAiBehaviour);
    RefreshActive(model->InputMode);
}

void AutoCombatAiModePresenter::SetActiveButton(AiBehaviour behaviour) {
    // Going through the whole row also clears the previous highlight.
    for (const auto& button : _autoCombatModeButtons) button->SetAsActive(button->AutoAiBehaviour() == behaviour);
}

} // namespace Korvane::Client
