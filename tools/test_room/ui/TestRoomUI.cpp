/*
 * Joins the test room's controls to the events of TestRoomUI, so that a listener can subscribe
 * there and need not know the single controls. A change in a control runs a handler or is passed
 * straight on, for the general buttons first through TestRoomUIButtons and then through
 * TestRoomUI. Keys are polled in the Updated methods; C and T click the toggles instead of raising
 * events themselves.
 */
#include "tools/test_room/ui/TestRoomUI.h"
#include "client/foundation/scenes/ISceneService.h"
#include "engine/input/Input.h"
#include <fmt/format.h>

namespace Korvane::Tools {

// ---- buttons

void TestRoomUIButtons::Setup(TestRoomUI& testRoomUI) {
    Listen(testRoomUI.OnCharacterSelected, [this](auto&, auto) { SetAutoCombatOff(); });
    Listen(_exitButton->Clicked, [this] { Exit(); });
    Listen(ActiveTeamToggle->Changed, [this](bool toggled) { ActiveTeamToggled(toggled); });
    // `std::cref` makes the listener raise this very event and not a copy, so handlers added to it
    // later are reached too.
    Listen(AutoCombatToggle->Changed, std::cref(OnAutoCombatSet));
    Listen(_timeOffsetSlider->Changed, [this](float value) { TimeOffsetChanged(value); });
}

void TestRoomUIButtons::ActiveTeamToggled(bool toggled) const {
    ActiveTeamToggle->object().GetInChildren<Label>()->text = toggled ? "Player" : "Enemy";
    OnActiveTeamSet(toggled);
}

void TestRoomUIButtons::TimeOffsetChanged(float sliderValue) const {
    // With `_maxValue` 2 and the slider at 0.25 the offset is 0.5: the label shows "- 0.50", but
    // listeners get the positive value.
    const float offset = _maxValue * Clamp01(sliderValue);
    _textValue->text = fmt::format("- {:.2f}", offset);
    OnTimeOffsetChanged(offset);
}

void TestRoomUIButtons::Exit() const { _sceneService->LoadScene(Client::SceneNames::Main); }

// ---- root

void TestRoomUI::Setup(const TestRoomData::UIContext& uiContext, TestRoomInteractionController& interactionController) {
    _characterUI->Setup(uiContext, interactionController);
    Listen(_characterUI->CharacterSelector().OnDropDownPicked, std::cref(OnCharacterSelected));
    _environmentUI->Setup(uiContext.EnvironmentNames);
    Listen(_environmentUI->OnDropDownPicked, std::cref(OnEnvironmentSelected));
    Listen(_buttons->OnActiveTeamSet, std::cref(OnTeamChanged));
    Listen(_buttons->OnAutoCombatSet, std::cref(OnAutoCombatSet));
    Listen(_buttons->OnTimeOffsetChanged, std::cref(OnTimeOffsetChanged));
    _buttons->Setup(*this);
}

void TestRoomUI::Updated() {
    const auto& input = Input::Get();
    if (input.Pressed(Key::H)) _canvas->object().SetActive(!_canvas->object().active());
    if (input.Pressed(Key::C)) _buttons->AutoCombatToggle->Click();
    if (input.Pressed(Key::T)) _buttons->ActiveTeamToggle->Click();
}

void TestRoomHideUI::Updated() {
    if (!Input::Get().Pressed(Key::V)) return;
    // `_hide` still holds the old state here: false means shown, so that press passes false and
    // hides the children. Only the children are switched, not this object, so the next press is
    // still seen.
    for (auto& child : object().children()) child.SetActive(_hide);
    _hide = !_hide;
}

} // namespace Korvane::Tools
