#include "common/json/Json.h"
#include "engine/render/renderers/LineRenderer.h"
#include "engine/render/renderers/Mesh.h"
#include "engine/render/renderers/SpriteRenderers.h"
#include "tests/Player.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/render/Screen.h"

using namespace Engine;

namespace {

constexpr Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1}, Blue{0, 0, 1, 1};

struct DrawTest : Player {
    SceneObject& canvas = SceneObject::Make("Canvas");
    DrawTest() {
        canvas.Add<Canvas>().referenceResolution = {200, 100};
        Screen::Get().SetSize({200, 100});
        Box(canvas, {200, 100}, Color{0, 0, 0, 1});
    }

    void UseSceneCamera() {
        canvas.Destroy();
        auto& camera = SceneObject::Make("Camera");
        camera.tag = "MainCamera";
        camera.Add<Camera>();
    }
    static std::shared_ptr<Mesh> Square() {
        const auto square = std::make_shared<Mesh>();
        square->vertices = {{-2, -2, 0}, {-2, 2, 0}, {2, 2, 0}, {2, -2, 0}};
        square->triangles = {0, 1, 2, 0, 2, 3};
        return square;
    }
    static std::shared_ptr<const Sprite> SolidSprite() {
        const auto sprite = std::make_shared<Sprite>();
        sprite->layers.resize(1);
        return sprite;
    }
    static SceneObject& Box(SceneObject& parent, vec2 size, const Color& color, vec2 at = {0, 0}) {
        auto& object = SceneObject::Make("", parent);
        object.size = size, object.position = vec3(at, 0);
        auto& image = object.Add<Image>();
        image.sprite = SolidSprite(), image.color = color;
        return object;
    }
    static void ExpectPixel(const Texture& picture, vec2 at, const Color& color) {
        const auto pixel = picture.Pixel(100 + at.x, 50 + at.y);
        EXPECT_NEAR(glm::distance(vec3(pixel.r, pixel.g, pixel.b), vec3(color.r, color.g, color.b)), 0, 0.02f)
            << "at " << at.x << ", " << at.y << ": " << pixel.ToHex();
    }
};

TEST_F(DrawTest, GroupAlphaAppliesAfterCompositing) {
    auto& group = SceneObject::Make("Group", canvas);
    Box(group, {40, 40}, Red);
    auto& inner = SceneObject::Make("Inner", group);
    Box(inner, {40, 40}, Green, {20, 0});
    Box(inner, {40, 40}, Blue, {40, 0});
    group.alpha = inner.alpha = 0.5f;
    Frame();
    const auto picture = Screen::Get().Capture();
    ExpectPixel(picture, {-10, 0}, {0.5f, 0, 0});
    ExpectPixel(picture, {10, 0}, {0.25f, 0.25f, 0}); // half of a green that lets half of the red through
    ExpectPixel(picture, {30, 0}, {0, 0, 0.25f});     // the blue hides the green within its group
    ExpectPixel(picture, {-50, 0}, Color{0, 0, 0});
}

TEST_F(DrawTest, MaskClipsItsDescendants) {
    auto& window = Box(canvas, {40, 40}, Red);
    window.Add<Mask>();
    Box(window, {100, 20}, Green);
    Box(canvas, {10, 10}, Blue, {60, 0});
    Frame();
    const auto picture = Screen::Get().Capture();
    ExpectPixel(picture, {0, 15}, Red);
    ExpectPixel(picture, {15, 0}, Green);
    ExpectPixel(picture, {25, 0}, Color{0, 0, 0});
    ExpectPixel(picture, {60, 0}, Blue);
}

TEST_F(DrawTest, ScaledSpriteStaysSharp) {
    auto& box = Box(canvas, {10, 10}, Red);
    Frame();
    Screen::Get().Capture();
    box.scale = vec3(5);
    const auto picture = Screen::Get().Capture();
    ExpectPixel(picture, {-25, 0}, Red);
    ExpectPixel(picture, {-26, 0}, Color{0, 0, 0});
}

TEST_F(DrawTest, DegenerateInputsDoNotCrash) {
    auto& box = Box(canvas, {40, 40}, Red);
    auto& label = SceneObject::Make("", canvas).Add<Label>();
    const auto render = [&] {
        Frame();
        Screen::Get().Capture();
    };
    for (const float size : {0.f, 0.01f, -5.f, 1e7f}) {
        box.size = vec2(size);
        render();
    }
    box.size = vec2(40);
    for (const vec3 angles : {vec3(0, 90, 0), vec3(90, 0, 0), vec3(0, 180, 45)}) {
        box.angles = angles;
        render();
    }
    for (const char* text : {"", " ", "\n", "\xF0\x9F", "\uFE0F", "<color=#12", "\u200D\u200D"}) {
        label.text = text;
        render();
    }
    Screen::Get().SetSize({1, 1});
    render();
}

TEST_F(DrawTest, ThrowingGraphicDoesNotAffectOthers) {
    struct Broken : Graphic {
        void Draw(Painter&, const Placement&) override { throw std::runtime_error("broken"); }
    };
    auto& box = Box(canvas, {40, 40}, Red);
    box.name = "Box";
    box.Add<Broken>();
    Box(canvas, {10, 10}, Green);
    Frame();
    const auto picture = Screen::Get().Capture();
    EXPECT_THAT(failures.Take(), testing::ElementsAre("Box: broken"));
    ExpectPixel(picture, {15, 0}, Red);
    ExpectPixel(picture, {0, 0}, Green);
}

TEST_F(DrawTest, TextureChangesAppearAfterApply) {
    auto& object = SceneObject::Make("Strip", canvas);
    object.size = {40, 20};
    const auto strip = std::make_shared<Texture>(2, 1);
    object.Add<RawImage>().texture = strip;
    strip->SetPixel(0, 0, Red);
    strip->SetPixel(1, 0, Green);
    Frame();
    ExpectPixel(Screen::Get().Capture(), {-18, 0}, Red);
    strip->SetPixel(0, 0, Blue);
    EXPECT_EQ(strip->Pixel(0, 0), Blue);
    ExpectPixel(Screen::Get().Capture(), {-18, 0}, Red);
    strip->Apply();
    ExpectPixel(Screen::Get().Capture(), {-18, 0}, Blue);
    ExpectPixel(Screen::Get().Capture(), {18, 0}, Green);
}

TEST_F(DrawTest, SceneIsDrawnBackToFrontBelowCanvases) {
    UseSceneCamera();
    const auto addBillboard = [](const Color& color, vec3 at, int order = 0) {
        auto& board = SceneObject::Make("").Add<Billboard>();
        board.object().position = at;
        board.sprite = SolidSprite(), board.overlayColor = color, board.size = {4, 8}, board.shadow = 0,
        board.order = order;
    };
    addBillboard(Red, {0, -4, 10});
    addBillboard(Green, {4, -4, 20});
    addBillboard(Blue, {-2, -4, 5}, -1);
    auto& overlay = SceneObject::Make("Overlay");
    overlay.Add<Canvas>().referenceResolution = {200, 100};
    Frame();
    Box(overlay, {10, 10}, Color(), {0, 20});
    Frame();
    const auto picture = Screen::Get().Capture();
    ExpectPixel(picture, {5, 0}, Red);
    ExpectPixel(picture, {12, 0}, Red); // over the green that is farther away
    ExpectPixel(picture, {20, 0}, Green);
    ExpectPixel(picture, {-12, 0}, Red);
    ExpectPixel(picture, {-30, 0}, Blue);
    ExpectPixel(picture, {0, 20}, Color());
}

TEST_F(DrawTest, MeshShowsOnlyItsFrontFaces) {
    UseSceneCamera();
    const auto square = Square();
    square->Loaded();
    auto& board = SceneObject::Make("Board");
    board.position.z = 10; // where a unit is 8.7 pixels
    board.Add<MeshRenderer>().mesh = square;
    Frame();
    const auto picture = Screen::Get().Capture();
    EXPECT_GT(picture.Pixel(100, 50).g, 0.6f);
    EXPECT_EQ(picture.Pixel(100, 50), picture.Pixel(114, 64)); // both triangles, without a gap
    board.angles.y = 180;                                      // the back face is culled
    Frame();
    EXPECT_LT(Screen::Get().Capture().Pixel(100, 50).g, 0.2f);
}

TEST_F(DrawTest, LineIsDrawnInTheScene) {
    UseSceneCamera();
    auto& line = SceneObject::Make("Line").Add<LineRenderer>();
    line.points = {{-4, 3, 10}, {4, 3, 10}}, line.width = 0.5f, line.color = Blue;
    Frame();
    ExpectPixel(Screen::Get().Capture(), {0, 26}, Blue);
}

TEST_F(DrawTest, MeshRejectsAnIndexOutOfRange) {
    const auto square = Square();
    square->triangles.back() = 4;
    EXPECT_THROW(square->Loaded(), ContentError);
}

TEST_F(DrawTest, CameraRendersIntoATexture) {
    auto& studio = SceneObject::Make("Studio");
    studio.position = {0, 0, -100};
    auto& camera = studio.Add<Camera>();
    camera.target = std::make_shared<RenderTexture>(40, 40);
    auto& figure = SceneObject::Make("Doll", studio);
    figure.position = {0, -2, 10};
    auto& board = figure.Add<Billboard>();
    board.sprite = SolidSprite(), board.overlayColor = Green, board.size = {4, 4}, board.shadow = 0;
    auto& frame = SceneObject::Make("Frame", canvas);
    frame.size = {80, 80};
    frame.Add<RawImage>().texture = camera.target;
    Frame();
    const auto picture = Screen::Get().Capture();
    ExpectPixel(picture, {0, 0}, Green);
    ExpectPixel(picture, {38, 0}, Color{0, 0, 0}); // the texture's background is transparent
}

} // namespace
