/*
 * Tests the services that show screens, overlays, dialogs and widgets by name, and the tweens
 * driven by a scroll position. The first four tests build elements with Make(), hand them to one
 * part of the service, and read the outcome from Active(), which lists the visible top-level
 * objects. The last test uses the screens fixture instead, since it needs a laid-out scroll view
 * built from JSON.
 */
#include "client/foundation/named_ui/ScrollTweens.h"
#include "client/foundation/named_ui/UiService.h"
#include "engine/assets/Content.h"
#include "tests/client/ScreensTest.h"
#include "tests/engine/WorldTest.h"

namespace Korvane::Client::UISystem {

struct NamedUiTest : WorldTest {
    UiService service;
    template <class T> T& Make(const std::string& name) {
        auto& element = SceneObject::Make(name).Add<T>();
        // The id is the name up to the first "2", so objects "Map" and "Map2" share the id "Map".
        // Without a "2", find returns npos and substr keeps the whole name. Types without
        // Initialize skip this step.
        if constexpr (requires { element.Initialize(name); }) element.Initialize(name.substr(0, name.find('2')));
        return element;
    }
    // Joins the names in child order, so the result also shows which object comes after which.
    std::string Active() {
        std::string names;
        for (auto& object : world.ActiveScene().children())
            if (object.active()) names += (names.empty() ? "" : " ") + object.name;
        return names;
    }
};

TEST_F(NamedUiTest, ShowsOneScreenAtATime) {
    for (const auto* name : {"Shop", "Map", "Map2"}) service.Screens.Add(Make<DefaultScreen>(name));
    service.Screens.Show("Map");
    // Every screen with the requested id is shown, not just the first; Get below returns the one
    // added first.
    EXPECT_EQ(Active(), "Map Map2");
    EXPECT_EQ(service.Screens.Get<DefaultScreen>("Map")->object().name, "Map");
    // An unknown id hides all screens without an error and leaves CurrentScreen at the last one
    // found.
    service.Screens.Show("Nothing");
    EXPECT_EQ(Active(), "");
    EXPECT_EQ(service.Screens.CurrentScreen->Id(), "Map");
    service.Screens.Remove("Map"); // the later one
    service.Screens.Show("Map");
    EXPECT_EQ(Active(), "Map");
    service.Screens.RemoveAll();
}

TEST_F(NamedUiTest, ShowsOneOverlayAboveTheScreen) {
    service.Screens.Add(Make<DefaultScreen>("Map"));
    for (const auto* name : {"Night", "Rain"}) service.Overlays.Add(Make<DefaultOverlay>(name));
    service.Overlays.Lock("Night");
    service.Overlays.Lock("Rain");
    // Locking "Rain" replaces "Night" but leaves the screen visible.
    EXPECT_EQ(Active(), "Map Rain");
    // Here an unknown id throws, whereas Screens.Show accepts it.
    EXPECT_THROW(service.Overlays.Lock("Snow"), InvalidOperationException);
    EXPECT_EQ(service.Overlays.GetById<DefaultOverlay>("Night")->object().name, "Night");
    // The id exists, but the requested type does not fit, which is an error of its own.
    EXPECT_THROW(service.Overlays.GetById<DefaultScreen>("Night"), InvalidCastException);
}

TEST_F(NamedUiTest, StacksDialogsOverTheirBackground) {
    auto& background = SceneObject::Make("~");
    service.Dialogs.SetDialogBackgroundElement(background);
    for (const auto* name : {"First", "Second"}) service.Dialogs.Push(Make<DefaultDialog>(name));
    // The background moves to just before the top dialog, so it covers "First" but not "Second".
    // After a Pop it moves back before "First", and with no dialog left it is hidden too.
    EXPECT_EQ(Active(), "First ~ Second");
    service.Dialogs.Pop();
    EXPECT_EQ(Active(), "~ First");
    service.Dialogs.PopAll();
    EXPECT_EQ(Active(), "");
}

TEST_F(NamedUiTest, DestroysRemovedWidgets) {
    auto& widget = Make<DefaultWidget>("Widget");
    service.Widgets.Add(widget);
    EXPECT_EQ(&*service.Widgets.Get<DefaultWidget>(), &widget);
    service.Widgets.RemoveAll();
    EXPECT_EQ(Active(), "");
}

TEST_F(ScreensTest, PanelInAListGrowsWhileItScrollsIn) {
    // Progress runs from 0 at x = 800 to 1 at x = 1200. Both curves are straight lines, so sizes
    // follow progress directly: the button from 50 to 100 wide, the title from 20 to 60.
    Write("parts/Strip",
          R"({ "size": [600, 200], "ScrollView": { "content": "Content", "horizontal": true, "vertical": false },
        "children": [ { "name": "Content", "anchor": "left", "size": [1800, 200], "children": [
          { "name": "Panel", "size": [200, 200],
            "ScrollViewTweenController": { "_scrollRect": "/", "_leftPositionX": 800, "_rightPositionX": 1200, "_elements": ["Grow", "Read"] },
            "children": [
              { "name": "Grow", "TweenButton": { "_original": "/Button", "_target": "/Small", "_animationCurve": [[0, 0], [1, 1]] } },
              { "name": "Read", "TweenLabel": { "_original": "/Title", "_target": "/Note", "_animationCurve": [[0, 0], [1, 1]] } },
              { "name": "Button", "size": [100, 60], "Button": {} },
              { "name": "Small", "size": [50, 60], "Button": {} },
              { "name": "Title", "Label": { "text": "Title", "size": 60 } },
              { "name": "Note", "Label": { "text": "Note", "size": 20 } } ] } ] } ] })");
    auto& strip = Copy(Content::Get().Template("parts/Strip"), ui().UiContainer());
    Frame();
    const auto panel = strip.Find("Panel"), button = strip.Find("Button");
    button->SetAnchoredPosition({7, 0}); // it has moved by itself
    // The second number is only a rough expectation, within 0.2. The exact checks use the progress
    // worked out from the panel's real position: at 0.4 the button is 70 wide and the title's size
    // is 36.
    for (const auto& [scrolled, grown] : {std::pair(1.f, 0.f), {0.5f, 0.4f}, {0.f, 1.f}}) {
        strip.Get<ScrollView>()->SetPositionX(scrolled);
        Frame();
        const float progress = Clamp01((panel->WorldPosition().x - 800) / 400);
        EXPECT_NEAR(progress, grown, 0.2f);
        EXPECT_FLOAT_EQ(button->rect().size.x, 50 + 50 * progress);
        EXPECT_FLOAT_EQ(strip.Find("Title")->Get<Label>()->size, 20 + 40 * progress);
    }
    // The tween changes the size alone and must keep the position set before scrolling.
    EXPECT_EQ(button->AnchoredPosition(), vec2(7, 0));
}

} // namespace Korvane::Client::UISystem
