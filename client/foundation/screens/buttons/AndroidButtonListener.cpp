/*
 * Checks the escape key on each tick and gives a press to a single taker. An input block or a
 * blocking overlay swallows it, then a shown panel of the top element may take it, and after that
 * it goes to the stack or, in combat, to a dialog or the quit question.
 */
#include "client/foundation/screens/buttons/AndroidButtonListener.h"
#include "client/foundation/input/InputBlock.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiBlueprint.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/screens/buttons/BackKeyClosesPanel.h"
#include "engine/input/Input.h"

namespace Korvane::Client {

void AndroidButtonListener::Tick() {
    if (!Input::Get().Pressed(Key::Escape) || InputBlock::IsAnyShown()) return;
    const auto current = _uiService.Current();
    if (current && current->Blueprint().Type == UiType::Overlay && current->Blueprint().ShouldBlockInputHandler) return;
    // any_of stops at the first panel that closes, so one press closes one panel.
    if (current && std::ranges::any_of(current->object().GetAllInChildren<BackKeyClosesPanel>(),
                                       [](const auto& panel) { return panel->TryClose(); }))
        return;
    const auto screen = _uiService.CurrentScreen();
    // Without a screen the id counts as outside battle, so the press goes to Pop.
    const auto id = screen ? screen->Blueprint().Id : UiId::DefaultUi;
    const bool inBattle = id == UiId::CombatHybrid || id == UiId::CombatClassic;
    auto dialog = _uiService.GetById(UiId::GenericDialog);
    if (!dialog) dialog = _uiService.GetById(UiId::DetailsDialog);
    if (!inBattle) {
        // Pop also returns false when nothing is open, so GoBack is sent then too.
        if (!_uiService.Pop()) _messenger.Publish(ButtonEventMessage(ButtonIds::GoBack)); // the screen is a root
    } else if (dialog)
        _uiService.Close(dialog); // a banner may be above it
    else
        _messenger.Publish(ButtonEventMessage(ButtonIds::OpenQuitGameConfirmationDialog));
}

} // namespace Korvane::Client
