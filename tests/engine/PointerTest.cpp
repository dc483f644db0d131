#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/stage/Collider.h"
#include "tests/Player.h"

using namespace Engine;
using testing::ElementsAre, testing::IsEmpty;

namespace {

struct PointerTest : Player {
    std::vector<std::string> heard;
    SceneObject& canvas = SceneObject::Make("Canvas");

    PointerTest() { canvas.Add<Canvas>(); }

    /// Something that takes the pointer and says which of these reach it.
    SceneObject& Make(const std::string& name, SceneObject& parent, vec2 size, std::string_view kinds) {
        auto& object = SceneObject::Make(name, parent);
        object.size = size;
        object.Add<Image>().takesPointer = true;
        Hear(object, kinds);
        return object;
    }
    void Hear(SceneObject& object, std::string_view kinds) {
        auto& target = object.Add<PointerTarget>();
        const std::pair<char, Event<const PointerEvent&>*> events[] = {
            {'d', &target.Pressed},   {'u', &target.Released}, {'c', &target.Clicked},  {'x', &target.Exited},
            {'b', &target.DragBegan}, {'m', &target.Dragged},  {'e', &target.DragEnded}};
        for (const auto& [letter, event] : events)
            if (kinds.contains(letter))
                target.Listen(*event, [this, &object, letter](auto&) { heard.push_back(object.name + "-" + letter); });
    }
    std::vector<std::string> Heard() { return std::exchange(heard, {}); }
};

TEST_F(PointerTest, OneFingerHasFiveMeanings) {
    auto& card = Make("Card", canvas, {200, 300}, "ducxbme");
    Frame();
    Tap("Card", 0.05);
    EXPECT_THAT(Heard(), ElementsAre("Card-d", "Card-u", "Card-c"));
    Tap("Card", 0.3);
    EXPECT_THAT(Heard(), ElementsAre("Card-d", "Card-u", "Card-c"));
    Drag("Card", {30, 0}, 1 / 30.);
    EXPECT_THAT(Heard(), ElementsAre("Card-d", "Card-b", "Card-m", "Card-u", "Card-e"));
    card.SetActive(false);

    // The same movement on a button: alone it still clicks, in a list it scrolls.
    auto& list = SceneObject::Make("List", canvas);
    list.size = {400, 400};
    auto& content = SceneObject::Make("Content", list);
    content.size = {400, 900};
    list.Add<ScrollView>().content = content;
    for (auto* parent : {&canvas, &content}) {
        auto& object = Make(parent == &canvas ? "Alone" : "Row", *parent, {100, 100}, "");
        auto& button = object.Add<Button>();
        button.Listen(button.Clicked, [this, &object] { heard.push_back(object.name); });
        object.position.x = parent == &canvas ? 500 : 0;
    }
    Frame();
    Drag("Alone", {0, 30}, 1 / 30.);
    EXPECT_THAT(Heard(), ElementsAre("Alone"));
    const float before = content.position.y;
    Drag("Row", {0, 30}, 1 / 30.);
    EXPECT_THAT(Heard(), IsEmpty());
    EXPECT_GT(content.position.y, before);
    list.SetActive(false);

    // In the scene the map pans under the finger, and nothing is clicked.
    auto& eye = SceneObject::Make("Eye");
    eye.tag = "MainCamera";
    eye.position.z = -10;
    eye.Add<Camera>();
    auto& node = SceneObject::Make("Node");
    node.Add<BoxCollider>().size = vec3(4);
    Hear(node, "dc");
    Frame();
    Tap("Node");
    EXPECT_THAT(Heard(), ElementsAre("Node-d", "Node-c"));
    Drag("Node", {30, 0}, 1 / 30.);
    EXPECT_THAT(Heard(), ElementsAre("Node-d"));
}

TEST_F(PointerTest, APressEndsWithItsTarget) {
    auto& button = Make("Button", canvas, {200, 100}, "ducx");
    Frame();
    const vec2 at = Reach("Button"), outside = at + vec2(300, 0);
    Touch(Touch::Phase::Began, at);
    Touch(Touch::Phase::Moved, outside);
    Touch(Touch::Phase::Ended, outside);
    EXPECT_THAT(Heard(), ElementsAre("Button-d", "Button-x", "Button-u"));

    // Hidden, switched off or destroyed under the finger: exit, and no click.
    const std::function<void()> ends[] = {[&] { button.SetActive(false); },
                                          [&] { button.Get<PointerTarget>()->SetEnabled(false); },
                                          [&] { button.Destroy(); }};
    for (const auto& end : ends) {
        button.SetActive(true);
        button.Get<PointerTarget>()->SetEnabled(true);
        Touch(Touch::Phase::Began, at);
        end();
        Input::Get().Report({0, Touch::Phase::Ended, at});
        Frame();
        EXPECT_THAT(Heard(), ElementsAre("Button-d", "Button-x"));
    }
}

TEST_F(PointerTest, EventsGoToTheNearestThatWantsThem) {
    auto& screen = Make("Screen", canvas, {1000, 800}, "dc");
    auto& panel = Make("Panel", screen, {400, 400}, "c");
    auto& glass = SceneObject::Make("Glass", panel);
    glass.size = {400, 400};
    glass.Add<Image>(); // lets everything through
    Frame();
    Tap("Panel");
    EXPECT_THAT(Heard(), ElementsAre("Screen-d", "Panel-c"));

    // Two fingers are two presses.
    auto& other = Make("Other", canvas, {100, 100}, "c");
    other.position.x = -700;
    Frame();
    const vec2 first = Reach("Panel"), second = Reach("Other");
    Touch(Touch::Phase::Began, first, 1);
    Touch(Touch::Phase::Began, second, 2);
    Touch(Touch::Phase::Ended, second, 2);
    Touch(Touch::Phase::Ended, first, 1);
    EXPECT_THAT(Heard(), ElementsAre("Screen-d", "Other-c", "Panel-c"));

    // A canvas that is switched off is out of the way, and one with a higher order comes first.
    auto& above = SceneObject::Make("Above");
    above.Add<Canvas>().order = 1;
    Make("Cover", above, {1000, 1000}, "c");
    Frame();
    EXPECT_EQ(Under(first).object->name, "Cover");
    above.Get<Canvas>()->SetEnabled(false);
    EXPECT_EQ(Under(first).object->name, "Panel");
}

TEST_F(PointerTest, CanvasesAreReachedWhereverTheyStand) {
    auto& eye = SceneObject::Make("Eye");
    eye.tag = "MainCamera";
    eye.position = {3, 2, -10}, eye.angles = {10, 30, 0};
    eye.Add<Camera>();
    auto& settings = *canvas.Get<Canvas>();
    Make("Corner", canvas, {100, 100}, "c").position = {800, 400, 0};
    Frame();
    const vec2 place = Reach("Corner");
    settings.mode = Canvas::Mode::Camera; // fills the view of whoever looks
    Frame();
    EXPECT_NEAR(glm::distance(Reach("Corner"), place), 0, 0.1f);
    Tap("Corner");
    settings.mode = Canvas::Mode::Scene; // stands before the camera, seen from the side
    canvas.scale = vec3(0.002f);
    canvas.SetWorldPosition(Camera::Main()->ScreenToWorld({960, 540, 5}));
    canvas.angles = {0, 70, 0};
    Frame();
    EXPECT_LT(Reach("Corner").x, place.x);
    Tap("Corner");
    EXPECT_THAT(Heard(), ElementsAre("Corner-c", "Corner-c"));
}

TEST_F(PointerTest, AButtonThatCannotBeUsedSwallowsThePress) {
    Make("Screen", canvas, {1000, 800}, "dc");
    auto& object = Make("Buy", canvas, {200, 100}, "");
    auto& button = object.Add<Button>();
    // A listener may take itself out and come back while the click is being told.
    Subscription once;
    const auto listen = [&](auto& self) -> void {
        once = button.Clicked.Subscribe([&] {
            heard.push_back("bought");
            once.End();
            self(self);
        });
    };
    listen(listen);
    Frame();
    Tap("Buy");
    Submit(object);
    EXPECT_THAT(Heard(), ElementsAre("bought", "bought"));
    button.interactable = false;
    Tap("Buy");
    Submit(object);
    EXPECT_THAT(Heard(), IsEmpty());
}

} // namespace
