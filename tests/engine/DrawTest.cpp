#include "common/json/Json.h"
#include "engine/render/Lines.h"
#include "engine/render/Mesh.h"
#include "engine/render/Scenery.h"
#include "tests/Player.h"

using namespace Engine;

namespace {

constexpr Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1}, Blue{0, 0, 1, 1};

struct DrawTest : Player {
    SceneObject& canvas = SceneObject::Make("Canvas");
    DrawTest() {
        canvas.Add<Canvas>().reference = {200, 100};
        Screen::Get().SetSize({200, 100});
        Box(canvas, {200, 100}, Color{0, 0, 0, 1});
    }

    static std::shared_ptr<const Sprite> Plain() {
        const auto sprite = std::make_shared<Sprite>();
        sprite->layers.resize(1);
        return sprite;
    }
    static SceneObject& Box(SceneObject& parent, vec2 size, const Color& color, vec2 at = {0, 0}) {
        auto& object = SceneObject::Make("", parent);
        object.size = size, object.position = vec3(at, 0);
        auto& image = object.Add<Image>();
        image.sprite = Plain(), image.color = color;
        return object;
    }
    static void Expect(const Texture& picture, vec2 at, const Color& color) {
        const auto pixel = picture.Pixel(100 + at.x, 50 + at.y);
        EXPECT_NEAR(glm::distance(vec3(pixel.r, pixel.g, pixel.b), vec3(color.r, color.g, color.b)), 0, 0.02f)
            << "at " << at.x << ", " << at.y << ": " << pixel.ToHex();
    }
};

TEST_F(DrawTest, GroupsFadeAsOnePicture) {
    auto& group = SceneObject::Make("Group", canvas);
    Box(group, {40, 40}, Red);
    auto& inner = SceneObject::Make("Inner", group);
    Box(inner, {40, 40}, Green, {20, 0});
    Box(inner, {40, 40}, Blue, {40, 0});
    group.alpha = inner.alpha = 0.5f;
    Frame();
    const auto picture = Screen::Get().Capture();
    Expect(picture, {-10, 0}, {0.5f, 0, 0});
    Expect(picture, {10, 0}, {0.25f, 0.25f, 0}); // half of a green that lets half of the red through
    Expect(picture, {30, 0}, {0, 0, 0.25f});     // nothing of what lies under the blue in its own group
    Expect(picture, {-50, 0}, Color{0, 0, 0});
}

TEST_F(DrawTest, MasksCutOffWhatLiesBelow) {
    auto& window = Box(canvas, {40, 40}, Red);
    window.Add<Mask>();
    Box(window, {100, 20}, Green);
    Box(canvas, {10, 10}, Blue, {60, 0});
    Frame();
    const auto picture = Screen::Get().Capture();
    Expect(picture, {0, 15}, Red);
    Expect(picture, {15, 0}, Green);
    Expect(picture, {25, 0}, Color{0, 0, 0});
    Expect(picture, {60, 0}, Blue);
}

TEST_F(DrawTest, PicturesAreSharpAtEverySize) {
    auto& box = Box(canvas, {10, 10}, Red);
    Frame();
    Screen::Get().Capture();
    box.scale = vec3(5);
    const auto picture = Screen::Get().Capture();
    Expect(picture, {-25, 0}, Red);
    Expect(picture, {-26, 0}, Color{0, 0, 0});
}

TEST_F(DrawTest, OddThingsDoNoHarm) {
    auto& box = Box(canvas, {40, 40}, Red);
    auto& label = SceneObject::Make("", canvas).Add<Label>();
    const auto look = [&] {
        Frame();
        Screen::Get().Capture();
    };
    for (const float size : {0.f, 0.01f, -5.f, 1e7f}) {
        box.size = vec2(size);
        look();
    }
    box.size = vec2(40);
    for (const vec3 angles : {vec3(0, 90, 0), vec3(90, 0, 0), vec3(0, 180, 45)}) {
        box.angles = angles;
        look();
    }
    for (const char* text : {"", " ", "\n", "\xF0\x9F", "\uFE0F", "<color=#12", "\u200D\u200D"}) {
        label.text = text;
        look();
    }
    Screen::Get().SetSize({1, 1});
    look();
}

TEST_F(DrawTest, TexturesShowWhatHasBeenApplied) {
    auto& object = SceneObject::Make("Strip", canvas);
    object.size = {40, 20};
    const auto strip = std::make_shared<Texture>(2, 1);
    object.Add<RawImage>().texture = strip;
    strip->SetPixel(0, 0, Red);
    strip->SetPixel(1, 0, Green);
    Frame();
    Expect(Screen::Get().Capture(), {-18, 0}, Red);
    strip->SetPixel(0, 0, Blue);
    EXPECT_EQ(strip->Pixel(0, 0), Blue);
    Expect(Screen::Get().Capture(), {-18, 0}, Red);
    strip->Apply();
    Expect(Screen::Get().Capture(), {-18, 0}, Blue);
    Expect(Screen::Get().Capture(), {18, 0}, Green);
}

TEST_F(DrawTest, TheSceneLiesBehindTheCanvasesFarThingsFirst) {
    canvas.Destroy();
    auto& eye = SceneObject::Make("Eye");
    eye.tag = "MainCamera";
    eye.Add<Camera>();
    const auto stand = [](const Color& color, vec3 at, int order = 0) {
        auto& board = SceneObject::Make("").Add<Billboard>();
        board.object().position = at;
        board.sprite = Plain(), board.cover = color, board.size = {4, 8}, board.shadow = 0, board.order = order;
    };
    stand(Red, {0, -4, 10});
    stand(Green, {4, -4, 20});
    stand(Blue, {-2, -4, 5}, -1);
    auto& seen = SceneObject::Make("Picture");
    seen.Add<Canvas>().reference = {200, 100};
    Frame();
    Box(seen, {10, 10}, Color(), {0, 20});
    Frame();
    const auto picture = Screen::Get().Capture();
    Expect(picture, {5, 0}, Red);
    Expect(picture, {12, 0}, Red); // over the green that is farther away
    Expect(picture, {20, 0}, Green);
    Expect(picture, {-12, 0}, Red);
    Expect(picture, {-30, 0}, Blue);
    Expect(picture, {0, 20}, Color());
}

TEST_F(DrawTest, MeshesAndLinesStandInTheScene) {
    canvas.Destroy();
    auto& eye = SceneObject::Make("Eye");
    eye.tag = "MainCamera";
    eye.Add<Camera>();
    const auto square = std::make_shared<Mesh>();
    square->vertices = {{-2, -2, 0}, {-2, 2, 0}, {2, 2, 0}, {2, -2, 0}};
    square->triangles = {0, 1, 2, 0, 2, 3};
    square->Loaded();
    auto& board = SceneObject::Make("Board");
    board.position.z = 10; // where a unit is 8.7 pixels
    board.Add<MeshRenderer>().mesh = square;
    auto& line = SceneObject::Make("Line").Add<LineRenderer>();
    line.points = {{-4, 3, 10}, {4, 3, 10}}, line.width = 0.5f, line.color = Blue;
    Frame();
    const auto seen = Screen::Get().Capture();
    EXPECT_GT(seen.Pixel(100, 50).g, 0.6f);
    EXPECT_EQ(seen.Pixel(100, 50), seen.Pixel(114, 64)); // both triangles, without a gap
    Expect(seen, {0, 26}, Blue);
    board.angles.y = 180; // only its front is seen
    Frame();
    EXPECT_LT(Screen::Get().Capture().Pixel(100, 50).g, 0.2f);

    square->triangles.back() = 4;
    EXPECT_THROW(square->Loaded(), ContentError);
}

TEST_F(DrawTest, ACameraCanDrawIntoATexture) {
    auto& studio = SceneObject::Make("Studio");
    studio.position = {0, 0, -100};
    auto& camera = studio.Add<Camera>();
    camera.target = std::make_shared<RenderTexture>(40, 40);
    auto& doll = SceneObject::Make("Doll", studio);
    doll.position = {0, -2, 10};
    auto& board = doll.Add<Billboard>();
    board.sprite = Plain(), board.cover = Green, board.size = {4, 4}, board.shadow = 0;
    auto& frame = SceneObject::Make("Frame", canvas);
    frame.size = {80, 80};
    frame.Add<RawImage>().texture = camera.target;
    Frame();
    const auto picture = Screen::Get().Capture();
    Expect(picture, {0, 0}, Green);
    Expect(picture, {38, 0}, Color{0, 0, 0}); // what nobody has drawn lets the canvas through
}

} // namespace
