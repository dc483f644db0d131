/*
 * Keeps four separate lists of UI elements: screens and overlays are looked up by id, widgets by
 * reference or type, and dialogs form a stack. Screens and overlays are added first and shown
 * later by id, whereas adding a widget or pushing a dialog shows it at once. Taking out a widget
 * or dialog also destroys its scene object.
 */
#include "client/foundation/named_ui/UiService.h"
#include "common/lists/Lists.h"
#include <ranges>

namespace Korvane::Client::UISystem {

template <class Element> static SceneObject& ObjectOf(const Ref<Element>& element) {
    // The reference cast throws std::bad_cast for an element that is not a Component.
    return dynamic_cast<Component&>(*element).object();
}

// ---- screens

Ref<IScreen> Screens::Find(const std::string& id) const {
    return FindOrNull(_screens, id, [](const auto& screen) { return screen->Id(); });
}

void Screens::Remove(const std::string& id) {
    const auto last = std::ranges::find(_screens.rbegin(), _screens.rend(), id, [](auto& each) { return each->Id(); });
    // The base of a reverse iterator points one past its element, hence the std::prev. Of several
    // screens with this id, only the one added last goes.
    if (last != _screens.rend()) _screens.erase(std::prev(last.base()));
    if (CurrentScreen && CurrentScreen->Id() == id) CurrentScreen = {};
}

void Screens::Show(const std::string& id) {
    for (const auto& screen : _screens)
        if (screen->Id() == id) {
            screen->Show();
            CurrentScreen = screen;
        } else {
            screen->Hide();
        }
}

void Screens::RemoveAll() {
    for (const auto& screen : std::exchange(_screens, {})) screen->Terminate();
    CurrentScreen = {};
}

// ---- widgets

void Widgets::Add(Ref<IWidget> widget) {
    widget->Show();
    _widgets.push_back(std::move(widget));
}

void Widgets::Remove(const Ref<IWidget>& widget) {
    if (std::erase(_widgets, widget) == 0) return;
    widget->Close();
    ObjectOf(widget).Destroy();
}

// Remove erases the list entry before it last uses its argument, so it gets a copy of the
// reference.
void Widgets::RemoveAll() {
    while (!_widgets.empty()) Remove(Ref(_widgets.back()));
}

// ---- dialogs

void Dialogs::Push(Ref<IDialog> dialog) {
    const auto below = CurrentDialog();
    _dialogs.push_back(dialog);
    UpdateBackground();
    dialog->Show(below);
    if (below) below->Unfocused(dialog);
}

void Dialogs::Pop() {
    if (_dialogs.empty()) return;
    const auto dialog = CurrentDialog();
    _dialogs.pop_back();
    dialog->Hide();
    ObjectOf(dialog).Destroy();
    if (CurrentDialog()) CurrentDialog()->Focused();
    UpdateBackground();
}

void Dialogs::PopAll() {
    while (!_dialogs.empty()) Pop();
}

void Dialogs::UpdateBackground() const {
    if (!_background) return;
    _background->SetActive(!_dialogs.empty());
    if (_dialogs.empty()) return;
    const auto& dialog = ObjectOf(CurrentDialog());
    _background->SetParent(dialog.parent());
    // Going last first takes the background out of the dialog's index. With the background at 0
    // and the dialog at 2, the dialog drops to 1; the background then takes 1 and pushes the
    // dialog back to 2.
    _background->SetLastSibling();
    _background->SetSiblingIndex(dialog.SiblingIndex());
}

// ---- overlays

void Overlays::RemoveAll() {
    _overlays.clear();
    CurrentOverlay = {};
}

Ref<IOverlay> Overlays::GetById(const std::string& id) const {
    for (const auto& overlay : std::views::reverse(_overlays))
        if (overlay->Id() == id) return overlay;
    throw InvalidOperationException("Failed to find overlay with id " + id);
}

void Overlays::Lock(const std::string& id) {
    if (CurrentOverlay && CurrentOverlay->Id() != id) CurrentOverlay->Hide();
    CurrentOverlay = GetById(id);
    CurrentOverlay->Show();
}

void Overlays::Unlock() {
    if (const auto overlay = std::exchange(CurrentOverlay, {})) overlay->Hide();
}

} // namespace Korvane::Client::UISystem
