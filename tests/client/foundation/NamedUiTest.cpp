#include "client/foundation/named_ui/ScrollTweens.h"
#include "client/foundation/named_ui/UiService.h"
#include "tests/engine/WorldTest.h"

namespace Korvane::Client::UISystem {

struct NamedUiTest : WorldTest {
    UiService service;
    template <class T> T& Make(const std::string& name) {
        auto& element = SceneObject::Make(name).Add<T>();
        if constexpr (requires { element.Initialize(name); }) element.Initialize(name.substr(0, name.find('2')));
        return element;
    }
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
    EXPECT_EQ(Active(), "Map Map2");
    EXPECT_EQ(service.Screens.Get<DefaultScreen>("Map")->object().name, "Map");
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
    EXPECT_EQ(Active(), "Map Rain");
    EXPECT_THROW(service.Overlays.Lock("Snow"), InvalidOperationException);
    EXPECT_EQ(service.Overlays.GetById<DefaultOverlay>("Night")->object().name, "Night");
    EXPECT_THROW(service.Overlays.GetById<DefaultScreen>("Night"), InvalidCastException);
}

TEST_F(NamedUiTest, StacksDialogsOverTheirBackground) {
    auto& background = SceneObject::Make("~");
    service.Dialogs.SetDialogBackgroundElement(background);
    for (const auto* name : {"First", "Second"}) service.Dialogs.Push(Make<DefaultDialog>(name));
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

} // namespace Korvane::Client::UISystem
