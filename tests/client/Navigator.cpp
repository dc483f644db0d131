#include "tests/client/Navigator.h"
#include "client/foundation/screens/IUiService.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "engine/input/Pointer.h"
#include "engine/render/Screen.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include <ranges>

namespace Korvane::Client {

static constexpr double TransitionSeconds = 0.6;
/// The buttons that lead out of a screen or dialog, by preference.
static constexpr const char* Exits[] = {"SkipRewards", "Continue",   "NextReward", "Close", "Cancel",
                                        "GoBack",      "BackButton", "Ok",         "OK",    "GoOn"};

static Ref<SceneObject> FindVisible(SceneObject& root, std::string_view what) {
    if (what.starts_with('#')) {
        const auto index = std::stoul(std::string(what.substr(1)));
        return index < root.children().size() ? Ref<SceneObject>(root.children()[index]) : nullptr;
    }
    Ref<SceneObject> found;
    root.Visit([&](SceneObject& object) {
        if (found || !object.active() || object.alpha <= 0) return false;
        const auto label = object.Get<Label>();
        if (object.name == what || (label && label->text == what)) found = object;
        return !found;
    });
    return found;
}

/// The button that the object is, or is a part of.
static Ref<Button> FindButtonOf(SceneObject& object) {
    for (Ref<SceneObject> each = object; each; each = each->parent())
        if (const auto button = each->Get<Button>(); button && button->running()) return button;
    return {};
}

static bool IsWellOnScreen(vec2 pixel) {
    const vec2 place = pixel / Screen::Get().size();
    return place.x > 0.01f && place.x < 0.99f && place.y > 0.01f && place.y < 0.99f;
}

/// Whether a finger on its centre meets it, or the button of which it is a part.
static bool IsReachable(SceneObject& object) {
    const vec2 pixel = Player::ScreenCenter(object);
    const auto button = FindButtonOf(object);
    const auto hit = HitTest(pixel).object;
    return IsWellOnScreen(pixel) && hit && hit->IsInSubtreeOf(button ? button->object() : object);
}

static bool TakesTap(SceneObject& object) {
    const auto button = FindButtonOf(object);
    return (!button || button->interactable) && IsReachable(object);
}

[[noreturn]] static void ThrowStuck(const std::string& reason) {
    throw std::runtime_error("Stuck on " + std::string(NameOf(App::Topmost())) + ": " + reason);
}

Ref<SceneObject> Navigator::Find(std::string_view path) const {
    const auto current = GetService<IUiService>().Current();
    if (!current) return {};
    Ref<SceneObject> found = current->object();
    for (const auto name : std::views::split(path, '/'))
        if (found) found = FindVisible(*found, std::string_view(name.begin(), name.end()));
    return found || App::Topmost() != UiId::MainScreen ? found : app.Find(path);
}

void Navigator::Await(const std::string& what, const std::function<bool()>& condition, double seconds) const {
    for (const double end = app.world.realTime + seconds; !condition(); app.Frame())
        if (app.world.realTime > end) ThrowStuck("waited in vain until " + what);
}

void Navigator::Tap(std::string_view path) const {
    Await(std::string(path) + " is visible", [&] { return bool(Find(path)); });
    Tap(*Find(path));
}

static bool IsInTransition() {
    const auto current = GetService<IUiService>().Current();
    const auto director = current ? current->object().Get<TimelinePlayer>() : nullptr;
    return director && director->playing();
}

void Navigator::Tap(SceneObject& object) const {
    for (int tries = 0; !TakesTap(object); ++tries) {
        if (tries == 40) {
            const auto hit = HitTest(Player::ScreenCenter(object)).object;
            ThrowStuck(object.name + " takes no tap; a finger there meets " + (hit ? hit->name : "nothing"));
        }
        app.Wait(0.3);
        if (!IsReachable(object)) DragTowardsCenter(object);
    }
    app.TapAt(Player::ScreenCenter(object));
    app.Wait(TransitionSeconds);
    Await("the transition is over", [] { return !IsInTransition(); }); // with a window, it may start late
}

/// Does nothing for an object that is neither in a list nor on the map.
void Navigator::DragTowardsCenter(SceneObject& object) const {
    const auto list = object.GetInParents<ScrollView>();
    if (!list && object.IsInSubtreeOf(GetService<IUiService>().UiContainer())) return;
    const vec2 center = list ? Player::ScreenCenter(list->object()) : Screen::Get().size() / 2.f;
    const vec2 reach = Screen::Get().size() * 0.3f;
    const vec2 delta = glm::clamp(center - Player::ScreenCenter(object), -reach, reach);
    if (glm::length(delta) < 50) return; // it would be a tap
    app.Touch(Touch::Phase::Began, center);
    for (int step = 1; step <= 6; ++step) app.Touch(Touch::Phase::Moved, center + delta * (step / 6.f));
    app.Wait(0.3); // a finger at rest flings nothing
    app.Touch(Touch::Phase::Ended, center + delta);
}

void Navigator::ReturnTo(UiId screen) const {
    // A popup may follow the one that has closed. In a window both may first wait a second for their rasters.
    const double popupPause = Screen::Get().hasWindow() ? 2.5 : 0.3;
    double lastCovered = app.world.realTime;
    const auto hasArrived = [&] {
        if (App::Topmost() == screen && !GetService<LabyrinthService>().IsUnlockIslandAnimation)
            return app.world.realTime - lastCovered > popupPause;
        for (const auto* name : Exits) {
            const auto exit = App::Topmost() == screen ? nullptr : Find(name);
            if (!exit || !TakesTap(*exit)) continue;
            Tap(*exit);
            break;
        }
        lastCovered = app.world.realTime;
        return false;
    };
    Await(std::string(NameOf(screen)) + " is on top", hasArrived, 90);
}

void Navigator::GoHome() const {
    ReturnTo(UiId::MainScreen);
    for (const auto* button : {"IslandHomeButton", "MapHomeButton"})
        if (Find(button)) Tap(button);
}

void Navigator::Open(const Route& route) const {
    for (const auto& path : route.taps) Tap(path);
    Await(std::string(NameOf(route.screen)) + " opens", [&] { return App::Topmost() == route.screen; });
}

void Navigator::VisitAllRoutes() const {
    GoHome();
    for (const auto& route : GetRoutes()) {
        Open(route);
        GoHome();
    }
}

} // namespace Korvane::Client
