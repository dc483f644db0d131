#include "engine/render/Screen.h"
#include "engine/render/text/Text.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ShrinkToFit.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/TextInput.h"
#include "tests/Player.h"

using namespace Engine;
using testing::ElementsAre, testing::IsEmpty;

namespace {

struct UiTest : Player {
    SceneObject& canvas = SceneObject::Make("Canvas");
    UiTest() { canvas.Add<Canvas>(); }

    static SceneObject& Make(SceneObject& parent, vec2 size, vec2 anchorMin = vec2(0.5f), vec2 anchorMax = vec2(0.5f)) {
        auto& object = SceneObject::Make("", parent);
        object.size = size, object.anchorMin = anchorMin, object.anchorMax = anchorMax;
        return object;
    }
    /// Left, bottom, right and top, from the lower left corner of the parent.
    static vec4 Edges(const SceneObject& object) {
        const auto parent = object.parent()->WorldPlacement(), own = object.PlacementIn(parent);
        const vec2 corner = vec2(object.LocalPosition()) + parent.pivot * parent.size - own.pivot * own.size;
        return {corner, corner + own.size};
    }
};

TEST_F(UiTest, CanvasScalesWithTheScreen) {
    auto& settings = *canvas.Get<Canvas>();
    auto& corner = Make(canvas, {100, 50}, {1, 1}, {1, 1});
    corner.pivot = {1, 1};
    struct {
        vec2 screen;
        float match;
        vec2 canvas;
    } const cases[] = {{{1920, 1080}, 1, {1920, 1080}},
                       {{960, 540}, 1, {1920, 1080}},
                       {{1000, 1000}, 1, {1080, 1080}},
                       {{1000, 1000}, 0, {1920, 1920}}};
    for (const auto& [screen, match, size] : cases) {
        Screen::Get().SetSize(screen);
        settings.match = match;
        Frame();
        EXPECT_NEAR(glm::distance(canvas.size, size), 0, 0.01f);
        EXPECT_NEAR(glm::distance(vec2(corner.WorldCorners()[2]), screen), 0, 0.01f); // world positions are pixels
    }
}

TEST_F(UiTest, InsetIsMeasuredFromTheEdge) {
    auto& child = Make(Make(canvas, {500, 200}), {0, 0}, {0, 0}, {1, 1});
    child.pivot = {0.25f, 1};
    child.SetInset(Transform::Edge::Right, 20, 100);
    child.SetInset(Transform::Edge::Bottom, 10, 50);
    EXPECT_EQ(Edges(child), vec4(380, 10, 480, 60));
}

TEST_F(UiTest, LabelShrinksOnlyWhileItIsTooWide) {
    auto& object = Make(canvas, {0, 0});
    auto& label = object.Add<Label>();
    object.Add<ShrinkToFit>().width = 200;
    label.text = "WWWWWWWWWWWWWWWW";
    Frame();
    EXPECT_NEAR(object.WorldCorners()[2].x - object.WorldCorners()[0].x, 200, 0.01f);
    EXPECT_FLOAT_EQ(label.size * object.scale.y, 26);
    label.text = "W";
    Frame();
    EXPECT_EQ(object.scale, vec3(1));
}

TEST_F(UiTest, LabelThatWrapsShrinksOnlyWhileItIsTooHigh) {
    auto& object = Make(canvas, {200, 100});
    auto& label = object.Add<Label>();
    label.wraps = true;
    auto& fit = object.Add<ShrinkToFit>();
    fit.width = 200, fit.height = 100;
    label.text = "Bartholomew of the Long and Winding Lowlands";
    Frame();
    EXPECT_LE(label.PreferredSize(object.size.x).y * object.scale.y, 100);
    EXPECT_NEAR(object.WorldCorners()[2].x - object.WorldCorners()[0].x, 200, 0.01f);
    label.text = "Bartholomew";
    Frame();
    EXPECT_EQ(object.scale, vec3(1));
}

TEST_F(UiTest, RowPositionsItsChildren) {
    auto& row = Make(canvas, {500, 100});
    row.Add<Row>().spacing = 10;
    row.Get<Row>()->padding = {20, 0};
    auto& first = Make(row, {100, 40});
    auto& stretched = Make(row, {0, 60}, {0, 0.5f}, {1, 0.5f});
    auto& last = Make(row, {50, 100});
    Make(row, {999, 999}).SetActive(false);
    last.position = {0, 5, 0}; // an offset from its slot
    RebuildLayout();
    EXPECT_EQ(Edges(first), vec4(20, 30, 120, 70));
    EXPECT_EQ(Edges(stretched), vec4(130, 20, 420, 80));
    EXPECT_EQ(Edges(last), vec4(430, 5, 480, 105));
    EXPECT_EQ(last.AnchoredPosition(), vec2(205, 5));

    // Vertical: centred in spare space; without a size, the row takes that of its content.
    stretched.SetActive(false);
    row.Get<Row>()->vertical = true;
    row.size = {500, 200};
    RebuildLayout();
    EXPECT_EQ(Edges(first), vec4(200, 135, 300, 175));
    EXPECT_EQ(Edges(last), vec4(225, 30, 275, 130));
    row.size = {0, 0};
    RebuildLayout();
    EXPECT_EQ(row.rect().size, vec2(140, 150));
}

TEST_F(UiTest, RowIsAsHighAsTheTextWrappedToItsShare) {
    auto& row = Make(canvas, {600, 0});
    row.Add<Row>().spacing = 50;
    Make(row, {400, 10});
    auto& text = Make(row, {0, 0}, {0, 0.5f}, {1, 0.5f});
    auto& label = text.Add<Label>();
    label.text = "one two three four", label.wraps = true;
    RebuildLayout();
    EXPECT_FLOAT_EQ(text.rect().size.x, 150);
    EXPECT_GT(text.rect().size.y, 2 * label.size);
    EXPECT_FLOAT_EQ(row.rect().size.y, text.rect().size.y);
}

TEST_F(UiTest, CanvasesOfEqualOrderFollowTheHierarchy) {
    auto& group = SceneObject::Make("Group");
    auto& later = SceneObject::Make("Later", group).Add<Canvas>();
    SceneObject::Make("Nested", later.object()).Add<Canvas>();
    const auto* first = canvas.Get<Canvas>().get();
    const auto topFirst = [] {
        const auto canvases = CanvasesTopFirst();
        return std::vector(canvases.begin(), canvases.end());
    };
    EXPECT_THAT(topFirst(), ElementsAre(&later, first));
    group.SetFirstSibling();
    EXPECT_THAT(topFirst(), ElementsAre(first, &later));
    group.Destroy();
    EXPECT_THAT(topFirst(), ElementsAre(first));
}

TEST_F(UiTest, GridWrapsIntoRows) {
    auto& grid = Make(canvas, {340, 0});
    grid.Add<Grid>().cell = {100, 50};
    grid.Get<Grid>()->spacing = {10, 20};
    for (int i = 0; i < 5; ++i) Make(grid, {0, 0}, {0, 0}, {1, 1});
    RebuildLayout();
    EXPECT_EQ(grid.rect().size, vec2(340, 120));
    EXPECT_EQ(Edges(grid.children()[0]), vec4(10, 70, 110, 120));
    EXPECT_EQ(Edges(grid.children()[4]), vec4(120, 0, 220, 50));

    grid.Get<Grid>()->centersLastRow = true;
    RebuildLayout();
    EXPECT_EQ(Edges(grid.children()[2]), vec4(230, 70, 330, 120));
    EXPECT_EQ(Edges(grid.children()[4]), vec4(175, 0, 275, 50));
}

TEST_F(UiTest, GridWithoutRoomForMoreRowsGrowsWider) {
    auto& grid = Make(canvas, {0, 0});
    grid.Add<Grid>().columns = 2;
    grid.Get<Grid>()->rows = 2;
    for (int i = 0; i < 5; ++i) Make(grid, {0, 0});
    RebuildLayout();
    EXPECT_EQ(grid.rect().size, vec2(300, 200));
}

TEST_F(UiTest, NamesMayBeInAnyScript) {
    using enum Fonts::Typeface;
    for (const char32_t letter : std::u32string_view(U"太ス한नবதไשعქԱ"))
        EXPECT_GE(Fonts::TypefaceFor(letter, Bold), Others) << std::uint32_t(letter);
    // A line is never broken between a letter and its mark.
    const TextStyle narrow{.size = 20, .wrapWidth = 1};
    for (const auto* twoLetters : {"किकि", "กี่กี่", "e\u0301e\u0301"})
        EXPECT_FLOAT_EQ(Text(twoLetters, narrow).size().y, Text("a b", narrow).size().y) << twoLetters;
    const TextStyle style;
    EXPECT_FLOAT_EQ(Text("1\uFE0F\u20E3", style).size().x, Text("😀", style).size().x) << "a keycap is one emoji";
    EXPECT_LT(Text("لا", style).size().x, Text("ل", style).size().x + Text("ا", style).size().x) << "they join";
    const Text highMarks("กี่", style);
    const auto bitmap = highMarks.Rasterize({highMarks.size()}).bitmap;
    EXPECT_THAT(std::span(bitmap.pixels).last(bitmap.width), testing::Each(0u)) << "they are cut";
    // What is left of a broken character takes nothing of the next.
    EXPECT_EQ(Fonts::CharacterAt("\xE4 b").length, 1);
    EXPECT_EQ(Fonts::CharacterAt("\xF0\x9F").length, 2);
}

TEST_F(UiTest, TextsReadInTheDirectionOfTheirScript) {
    const auto redIsOnTheLeft = [](const std::string& text) {
        const Text texture(text, {.top = Color(1, 1, 1), .bottom = Color(1, 1, 1)});
        const auto [bitmap, border] = texture.Rasterize({texture.size()});
        int firstRed = bitmap.width, firstWhite = bitmap.width;
        for (int i = 0; i < std::ssize(bitmap.pixels); ++i) {
            const auto pixel = bitmap.pixels[i];
            if ((pixel & 0xFF) < 0x80) continue;
            auto& first = (pixel >> 8 & 0xFF) < 0x40 ? firstRed : firstWhite;
            first = std::min(first, i % bitmap.width);
        }
        return firstRed < firstWhite;
    };
    EXPECT_TRUE(redIsOnTheLeft("<color=#F00>Ann</color> דוד"));
    EXPECT_FALSE(redIsOnTheLeft("<color=#F00>דוד</color> 99"));
    EXPECT_TRUE(redIsOnTheLeft("דוד <color=#F00>Ann</color> Smith"));
    EXPECT_TRUE(redIsOnTheLeft("محمد <color=#F00>الكبير</color>"));
}

TEST_F(UiTest, LabelIsSizedToItsText) {
    auto& object = Make(canvas, {0, 0});
    auto& label = object.Add<Label>();
    label.text = "Victory";
    RebuildLayout();
    const vec2 plain = object.rect().size;
    EXPECT_GT(plain.x, 3 * plain.y / 2);
    label.text = "<color=#F00>Vic</color>tory";
    RebuildLayout();
    EXPECT_NEAR(object.rect().size.x, plain.x, 2); // mark-up takes no space
    label.text = "1 < 2 <b>";
    RebuildLayout();
    const float brackets = object.rect().size.x;
    label.text = "1  2 b";
    RebuildLayout();
    EXPECT_GT(brackets, object.rect().size.x); // other brackets are text
    label.text = "one two three four";
    label.wraps = true;
    object.size.x = 150;
    RebuildLayout();
    EXPECT_FLOAT_EQ(object.rect().size.y, 3 * plain.y);

    const Text longWord("a 0123456789 b", {.size = label.size, .wrapWidth = 150});
    EXPECT_LE(longWord.size().x, 150);
    EXPECT_FLOAT_EQ(longWord.size().y, 3 * plain.y);

    // Lines are of similar widths, and keep their words whole. Of two such lines, the first is the longer one.
    const TextStyle wrapped{.size = 20, .wrapWidth = Text("aa aa aa aa", {.size = 20}).size().x};
    EXPECT_FLOAT_EQ(Text("aa aa aa aa aa aa", wrapped).size().x, Text("aa aa aa", wrapped).size().x);
    EXPECT_FLOAT_EQ(Text("aaaaaaaa a a a", wrapped).size().x, Text("aaaaaaaa", wrapped).size().x);
    const TextStyle kerned{.size = 46, .heavy = true, .wrapWidth = 680};
    EXPECT_FLOAT_EQ(Text("Office hours are over. They always are.", kerned).size().x,
                    Text("Office hours are over.", kerned).size().x);
    const TextStyle narrow{.size = 26, .heavy = true, .wrapWidth = 232};
    EXPECT_FLOAT_EQ(Text("Grunda Bellows Token", narrow).size().x, Text("Grunda Bellows", narrow).size().x);
}

TEST_F(UiTest, ToggleReportsEachChangeOnce) {
    std::vector<std::string> changes;
    auto& toggle = Make(canvas, {100, 100}).Add<Toggle>();
    toggle.object().name = "Sound";
    toggle.object().Add<Image>().receivesPointer = true;
    toggle.Listen(toggle.Changed, [&](bool on) { changes.push_back(on ? "on" : "off"); });
    Frame();
    Tap("Sound");
    toggle.Set(true);
    toggle.SetSilently(false);
    toggle.Set(true);
    EXPECT_THAT(std::exchange(changes, {}), ElementsAre("on", "on"));
}

TEST_F(UiTest, SliderReportsEachChangeOnce) {
    std::vector<std::string> changes;
    auto& bar = Make(canvas, {200, 40});
    bar.position = {400, 0, 0};
    bar.name = "Volume";
    auto& slider = bar.Add<Slider>();
    slider.fill = bar.Add<Image>();
    slider.fill->receivesPointer = true;
    slider.maximum = 10;
    slider.Listen(slider.Changed, [&](float value) { changes.push_back(std::to_string(int(value + 0.5f))); });
    Frame();
    Tap("Volume");
    Tap("Volume");
    EXPECT_FLOAT_EQ(slider.fill->fill, 0.5f);
    slider.Set(99);
    slider.Set(10);
    slider.SetSilently(2);
    Drag("Volume", {50, 0});
    EXPECT_THAT(std::exchange(changes, {}).back(), "8");
    slider.interactable = false;
    Tap("Volume");
    EXPECT_THAT(changes, IsEmpty());
}

struct ScrollViewTest : UiTest {
    SceneObject& view = Make(canvas, {400, 400});
    SceneObject& content = Make(view, {400, 1000}, {0.5f, 1}, {0.5f, 1});
    ScrollView& scroll = view.Add<ScrollView>();

    ScrollViewTest() {
        view.name = "List";
        view.Add<Image>().receivesPointer = true;
        content.pivot = {0.5f, 1};
        scroll.content = content;
    }
    void ScrollToBottom() {
        Frame();
        scroll.SetPositionY(0);
        Frame();
    }
};

TEST_F(ScrollViewTest, ReportsMovesMadeByCode) {
    std::vector<float> moved;
    scroll.Listen(scroll.Moved, [&](vec2 position) { moved.push_back(position.y); });
    Frame();
    EXPECT_EQ(scroll.position(), vec2(0, 1));
    content.position.y = 300; // by code
    Frame();
    scroll.SetPositionY(0);
    Wait(0.1);
    EXPECT_THAT(moved, ElementsAre(0.5f, 0));
    EXPECT_EQ(content.position.y, 600);
}

TEST_F(ScrollViewTest, OverscrollsOnlyWhenElastic) {
    ScrollToBottom();
    Drag("List", {0, 200});
    EXPECT_GT(content.position.y, 620);
    Wait(1);
    EXPECT_NEAR(content.position.y, 600, 1);
    scroll.elastic = false;
    Drag("List", {0, 200});
    EXPECT_EQ(content.position.y, 600);
}

TEST_F(ScrollViewTest, AlignsOnlyNarrowContent) {
    scroll.horizontal = true, scroll.elastic = false, scroll.alignX = 0.5f;
    content.size.x = 100, content.position.x = -150;
    Frame();
    EXPECT_EQ(content.position.x, 0);
    content.size.x = 600, content.position.x = 500;
    Frame();
    EXPECT_EQ(content.position.x, 100);
}

TEST_F(ScrollViewTest, MouseWheelScrolls) {
    ScrollToBottom();
    Input::Get().mouse.position = TapPoint("List");
    Input::Get().ReportWheel(1);
    Wait(0.5);
    EXPECT_LT(content.position.y, 500);
}

TEST_F(ScrollViewTest, GrowsWithItsContentUntilThatScrolls) {
    auto& bar = Make(view, {10, 10});
    scroll.bar = bar.Add<ScrollBar>();
    scroll.maxHeight = 400;
    view.size.y = 0;
    for (const auto& [contentHeight, height] : {std::pair{100, 100}, {400, 400}, {410, 340}}) {
        content.size.y = contentHeight;
        Frame();
        EXPECT_EQ(view.rect().size, vec2(400, height));
        EXPECT_EQ(bar.active(), contentHeight > height);
    }
}

TEST_F(ScrollViewTest, ContentThatFitsReturnsToTheTop) {
    scroll.elastic = false;
    ScrollToBottom();
    content.size.y = 300;
    Frame();
    EXPECT_EQ(content.position.y, 0);
}

TEST_F(UiTest, TextInputEditsOnlyWhileFocused) {
    auto& object = Make(canvas, {400, 60});
    object.name = "Name";
    object.Add<Image>().receivesPointer = true;
    auto& input = object.Add<TextInput>();
    input.label = Make(object, {0, 0}).Add<Label>();
    input.maxLength = 5;
    std::vector<std::string> changes;
    input.Listen(input.Changed, [&](auto& text) { changes.push_back(text); });
    Frame();
    Type("nobody asked");
    Tap("Name");
    Type("Zoë");
    Press(Key::Backspace);
    Type("ëlle");
    Press(Key::H);
    EXPECT_FALSE(Input::Get().Pressed(Key::H)) << "a typed letter is no shortcut";
    Press(Key::Enter);
    Type("!");
    Press(Key::H);
    EXPECT_TRUE(Input::Get().Pressed(Key::H));
    EXPECT_THAT(changes, ElementsAre("Zoë", "Zo", "Zoëll"));
    EXPECT_EQ(input.label->text, "Zoëll");
}

TEST_F(UiTest, TextInputShowsAndKeepsWhatIsBeingComposed) {
    auto& object = Make(canvas, {400, 60});
    auto& input = object.Add<TextInput>();
    input.label = Make(object, {0, 0}).Add<Label>();
    input.maxLength = 4;
    std::vector<std::string> changes;
    input.Listen(input.Changed, [&](auto& text) { changes.push_back(text); });
    const auto compose = [&](const char* text) {
        Input::Get().ReportComposition(text);
        Frame();
    };
    input.StartEditing();
    compose("기");
    compose("김");
    Type("김");
    compose("min");
    compose("min su"); // the field has room for the two syllables that it stands for
    EXPECT_THAT(input.label->text, testing::StartsWith("김min su"));
    for (const auto key : {Key::Backspace, Key::Escape, Key::Enter}) Press(key); // they are the input method's
    Type("민수");
    compose("아");
    TapAt({0, 0});
    EXPECT_THAT(changes, ElementsAre("기", "김", "김min", "김min su", "김민수", "김민수아"));
    input.StartEditing();
    Frame();
    EXPECT_EQ(input.text(), "김민수아");
}

} // namespace
