/*
 * Declares the controller that gives four button panels a common character and a common lock.
 * Panels() pairs each panel with its toggle, and the methods that act on the whole group loop over
 * those pairs. A further panel therefore has to be added there to be shown, locked and given the
 * character.
 */
#pragma once
#include "tools/test_room/ui/buttons/TestRoomButtonPanels.h"
#include <array>

namespace Korvane::Tools {

/// The four panels, each shown by its toggle. All their buttons are locked while an ability or a landing skill plays.
class TestRoomButtonController : public Component {
public:
    void Setup(const TestRoomData::UIContext& uiContext);
    void SetCharacter(TestRoomCharacterSlot& character) const;
    BOOST_DESCRIBE_CLASS(TestRoomButtonController, (Component), (), (),
                         (_abilityButtons, _combatAnimationsButtons, _standAnimationsButtons, _landingSkillButtons,
                          _combatAnimationsToggle, _standAnimationsToggle, _abilityToggle, _landingSkillToggle))

private:
    // Dereferences all eight references, so they must be set before any call.
    std::array<std::pair<TestRoomButtonPanel&, Toggle&>, 4> Panels() const;
    void SetupToggles();
    void ToggleChanged() const;
    void DisableButtonsWhilePlaying(double duration);
    // Suspends for `duration` seconds between locking and unlocking.
    Routine LockButtons(double duration);
    void SetButtonsEnabled(bool shouldBeEnabled) const;

    Ref<TestRoomAbilityButtonController> _abilityButtons;
    Ref<TestRoomAnimationButtonController> _combatAnimationsButtons, _standAnimationsButtons;
    Ref<TestRoomLandingSkillButtonController> _landingSkillButtons;
    Ref<Toggle> _combatAnimationsToggle, _standAnimationsToggle, _abilityToggle, _landingSkillToggle;
};

} // namespace Korvane::Tools
