/*
 * Creates the panels' buttons from templates and connects them to the current character. The
 * buttons are made in Setup and reused: SetCharacter gives the timeline buttons new content, while
 * animation buttons keep their triggers. The handlers read the panel's character at the press, so
 * it must be set by then.
 */
#include "tools/test_room/ui/buttons/TestRoomButtonPanels.h"

namespace Korvane::Tools {

void TestRoomButtonPanel::SetButtonsEnabled(bool shouldBeEnabled) const {
    for (const auto& button : object().GetAllInChildren<TestRoomUIButton>(true))
        button->SetInteractable(shouldBeEnabled);
}

// ---- abilities and landing skills

void TestRoomTimelinePanel::Setup(int buttonCount) {
    for (int i = 0; i < buttonCount; ++i) {
        auto& button = Copy(*_buttonTemplate, object());
        // A timeline that does not start raises no event, so the buttons are not locked for it.
        Listen(button.OnButtonPressed, [this](int index, double duration) {
            if (Play(index)) OnButtonPressed(duration);
        });
        _abilityButtons.emplace_back(button);
    }
}

void TestRoomTimelinePanel::SetCharacter(TestRoomCharacterSlot& character) {
    TestRoomButtonPanel::SetCharacter(character);
    const auto timelines = Timelines();
    for (int i = 0; i < std::ssize(_abilityButtons); ++i) {
        auto& button = *_abilityButtons[i];
        // With 4 buttons and 2 timelines, the buttons at 2 and 3 are hidden, and the check below
        // keeps `timelines[i]` in range. A fifth timeline would get no button.
        button.object().SetActive(i < std::ssize(timelines));
        if (button.object().active()) button.Setup(timelines[i], IndexOf(timelines[i], i));
    }
}

// ---- animations

void TestRoomAnimationButtonController::Setup(const std::vector<TestRoomData::AnimationData>& animations) {
    for (const auto& animation : animations) {
        if (!animation.Active) continue;
        auto& button = Copy(*_buttonTemplate, object());
        button.Setup(animation);
        Listen(button.OnButtonPressed, [this](const std::string& trigger) { _character->PlayAnimation(trigger); });
    }
}

void TestRoomAnimationButtonController::SetActive(bool active) {
    TestRoomButtonPanel::SetActive(active);
    // The controller's setup can show a panel before there is a character, hence the check.
    if (_character && active) _character->SetIdleMode(_idleMode);
}

} // namespace Korvane::Tools
