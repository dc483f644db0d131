/*
 * Sets up the four button panels and then treats them as one group through Panels(). Toggle
 * changes decide which panels show, a new character goes to each panel, and the start of an
 * ability or landing skill locks the buttons for its duration. Setup must come before
 * SetCharacter, because it creates the buttons to which the character's timelines are assigned.
 */
#include "tools/test_room/ui/buttons/TestRoomButtonController.h"

namespace Korvane::Tools {

std::array<std::pair<TestRoomButtonPanel&, Toggle&>, 4> TestRoomButtonController::Panels() const {
    return {{{*_abilityButtons, *_abilityToggle},
             {*_combatAnimationsButtons, *_combatAnimationsToggle},
             {*_standAnimationsButtons, *_standAnimationsToggle},
             {*_landingSkillButtons, *_landingSkillToggle}}};
}

void TestRoomButtonController::Setup(const TestRoomData::UIContext& uiContext) {
    constexpr int AbilityButtons = 4, LandingSkillButtons = 2;
    _combatAnimationsButtons->Setup(uiContext.CombatAnimations);
    _standAnimationsButtons->Setup(uiContext.StandAnimations);
    _abilityButtons->Setup(AbilityButtons);
    _landingSkillButtons->Setup(LandingSkillButtons);
    for (auto* started : {&_abilityButtons->OnButtonPressed, &_landingSkillButtons->OnButtonPressed})
        Listen(*started, [this](double duration) { DisableButtonsWhilePlaying(duration); });
    SetupToggles();
}

void TestRoomButtonController::SetupToggles() {
    for (const auto& [panel, toggle] : Panels()) Listen(toggle.Changed, [this](bool) { ToggleChanged(); });
    // No change event has come yet, so this matches the panels to the toggles' starting state.
    ToggleChanged();
}

void TestRoomButtonController::ToggleChanged() const {
    for (const auto& [panel, toggle] : Panels()) panel.SetActive(toggle.on());
}

void TestRoomButtonController::SetCharacter(TestRoomCharacterSlot& character) const {
    for (const auto& [panel, toggle] : Panels()) panel.SetCharacter(character);
}

void TestRoomButtonController::DisableButtonsWhilePlaying(double duration) {
    // Ends an earlier wait, which would unlock too soon: with 3 s started at 0 and 5 s started at
    // 2, it would unlock at 3 instead of 7.
    StopAll();
    Start(LockButtons(duration));
}

Routine TestRoomButtonController::LockButtons(double duration) {
    SetButtonsEnabled(false);
    co_await Seconds{duration};
    SetButtonsEnabled(true);
}

void TestRoomButtonController::SetButtonsEnabled(bool shouldBeEnabled) const {
    for (const auto& [panel, toggle] : Panels()) panel.SetButtonsEnabled(shouldBeEnabled);
}

} // namespace Korvane::Tools
