#pragma once
#include "tests/client/Game.h"
#include "tests/client/Routes.h"

namespace Korvane::Client {

/// Moves through the game by taps and drags alone. Where a player would be stuck it throws a `std::runtime_error`.
///
/// A path names visible objects of the topmost screen or dialog, each below the one before it: by name, by the text of
/// a label, or as "#2" for the third child. In the hub it may also name a pin or a node of the map.
struct Navigator {
    App& app;

    /// Absent while it isn't visible.
    Ref<SceneObject> Find(std::string_view path) const;
    /// Runs frames until the condition holds.
    void Await(const std::string& what, const std::function<bool()>& condition, double seconds = 30) const;

    /// Waits for the object, drags its list or the map until it can be reached, taps it, and waits for a transition.
    void Tap(std::string_view path) const;
    void Tap(SceneObject& object) const;

    /// Closes whatever lies or comes above that screen, by its buttons.
    void ReturnTo(UiId screen) const;
    /// Returns to the hub's home view.
    void GoHome() const;
    /// Starts in the home view.
    void Open(const Route& route) const;
    /// Opens every route's screen, and returns home from each.
    void VisitAllRoutes() const;

private:
    void DragTowardsCenter(SceneObject& object) const;
};

} // namespace Korvane::Client
