#include "tests/engine/DrawTest.h"
#include "engine/render/cache/ShelfPacker.h"
#include <deque>
#include <random>

using namespace Engine;

namespace {

TEST_F(DrawTest, GroupAlphaAppliesAfterCompositing) {
    auto& group = SceneObject::Make("Group", canvas);
    Box(group, {40, 40}, Red);
    auto& inner = SceneObject::Make("Inner", group);
    Box(inner, {40, 40}, Green, {20, 0});
    Box(inner, {40, 40}, Blue, {40, 0});
    group.alpha = inner.alpha = 0.5f;
    const auto picture = Render();
    ExpectPixel(picture, {-10, 0}, {0.5f, 0, 0});
    ExpectPixel(picture, {10, 0}, {0.25f, 0.25f, 0}); // half of a green that lets half of the red through
    ExpectPixel(picture, {30, 0}, {0, 0, 0.25f});     // the blue hides the green within its group
    ExpectPixel(picture, {-50, 0}, Black);
}

TEST_F(DrawTest, MaskClipsItsDescendants) {
    auto& window = Box(canvas, {40, 40}, Red);
    window.Add<Mask>();
    auto& row = Box(window, {100, 20}, Green);
    row.Add<Mask>(); // does not widen the other
    Box(row, {100, 100}, Green);
    Box(canvas, {10, 10}, Blue, {60, 0});
    const auto picture = Render();
    ExpectPixel(picture, {0, 15}, Red);
    ExpectPixel(picture, {15, 0}, Green);
    ExpectPixel(picture, {25, 0}, Black);
    ExpectPixel(picture, {60, 0}, Blue);
}

TEST_F(DrawTest, ScaledSpriteStaysSharp) {
    auto& box = Box(canvas, {10, 10}, Red);
    Frame();
    Screen::Get().Capture();
    box.scale = vec3(5);
    const auto picture = Screen::Get().Capture();
    ExpectPixel(picture, {-25, 0}, Red);
    ExpectPixel(picture, {-26, 0}, Black);
}

TEST_F(DrawTest, RasterScaleSavesMemoryAndKeepsTheSize) {
    auto& image = *Box(canvas, {80, 80}, Red).Get<Image>();
    Render();
    const auto fullBytes = Screen::Get().statistics().textureBytes;
    image.values.floats["_RasterScale"] = 0.5f;
    Screen::Get().ReleaseTextures();
    const auto picture = Render();
    EXPECT_LT(Screen::Get().statistics().textureBytes, fullBytes - 70 * 70 * 3);
    ExpectPixel(picture, {37, 37}, Red);
    ExpectPixel(picture, {43, 0}, Black);
}

TEST_F(DrawTest, SpriteLayerCanBeMirrored) {
    const auto wedge = std::make_shared<Sprite>(); // in the left half, rising to the left
    wedge->layers = {
        {.shape = Layer::Shape::Polygon, .at = {0.25f, 0.5f}, .size = {0.5f, 1}, .points = {{0, 0}, {1, 0}, {0, 1}}}};
    const auto mirrored = std::make_shared<Sprite>();
    mirrored->layers = {{.sprite = wedge, .mirror = true}};
    mirrored->Loaded();
    Box(canvas, {80, 40}, Red).Get<Image>()->sprite = mirrored;
    const auto picture = Render();
    ExpectPixel(picture, {35, 10}, Red);
    ExpectPixel(picture, {5, 10}, Black);
    ExpectPixel(picture, {-35, 10}, Black);
}

TEST_F(DrawTest, CondensedLabelStaysInsideItsRectangle) {
    auto& label = SceneObject::Make("", canvas).Add<Label>();
    label.text = "WWWWW";
    label.object().scale = {0.4f, 1, 1};
    const auto picture = Render();
    int reach = 0;
    for (int x = 0; x < 200; ++x)
        if (picture.Pixel(x, 50).r > 0.2f) reach = std::max(reach, std::abs(x - 100));
    EXPECT_NEAR(reach, 0.4f * label.PreferredSize(0).x / 2, 5);
}

TEST_F(DrawTest, DegenerateInputsDoNotCrash) {
    auto& box = Box(canvas, {40, 40}, Red);
    auto& label = SceneObject::Make("", canvas).Add<Label>();
    for (const float size : {0.f, 0.01f, -5.f, 1e7f}) {
        box.size = vec2(size);
        Render();
    }
    box.size = vec2(40);
    for (const vec3 angles : {vec3(0, 90, 0), vec3(90, 0, 0), vec3(0, 180, 45)}) {
        box.angles = angles;
        Render();
    }
    for (const char* text : {"", " ", "\n", "\xF0\x9F", "\uFE0F", "<color=#12", "\u200D\u200D"}) {
        label.text = text;
        Render();
    }
    Screen::Get().SetSize({1, 1});
    Render();
}

TEST_F(DrawTest, ThrowingGraphicDoesNotAffectOthers) {
    struct Broken : Graphic {
        void Draw(Painter&, const Placement&) override { throw std::runtime_error("broken"); }
    };
    auto& box = Box(canvas, {40, 40}, Red);
    box.name = "Box";
    box.Add<Broken>();
    Box(canvas, {10, 10}, Green);
    const auto picture = Render();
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

TEST_F(DrawTest, RawImageShowsItsPartOfARepeatingTexture) {
    auto& image = SceneObject::Make("", canvas).Add<RawImage>();
    image.object().size = {160, 20};
    const auto stripes = Stripes({Red, Red, Green, Green});
    stripes->repeats = true;
    image.texture = stripes, image.uvRect = {{0.5f, 0}, {2, 1}};
    const auto picture = Render();
    for (const auto& [x, color] : {std::pair(-60, Green), {-20, Red}, {20, Green}, {60, Red}})
        ExpectPixel(picture, {x, 0}, color);
}

TEST_F(DrawTest, TextureLargerThanTheLargestIsDrawnSmaller) {
    std::vector<Color> colors(70'000, Green);
    std::fill_n(colors.begin(), 35'000, Red);
    auto& image = SceneObject::Make("", canvas).Add<RawImage>();
    image.object().size = {100, 20}, image.texture = Stripes(colors);
    const auto picture = Render();
    ExpectPixel(picture, {-40, 0}, Red);
    ExpectPixel(picture, {40, 0}, Green);
}

TEST_F(DrawTest, SpriteWithAResolutionIsAveragedWhenItIsDrawnSmall) {
    const auto stripes = std::make_shared<Sprite>();
    stripes->resolution = {64, 48};
    for (int i = 0; i < 16; ++i) stripes->layers.push_back({.at = {(i + 0.25f) / 16, 0.5f}, .size = {1 / 32.f, 1}});
    Box(canvas, {6, 6}, White).Get<Image>()->sprite = stripes;
    const auto picture = Render();
    for (int x = -3; x < 3; ++x) ExpectPixel(picture, {x, 0}, {0.5f, 0.5f, 0.5f});
}

TEST_F(DrawTest, GraphicGroupIsShadedAsOnePicture) {
    auto& card = Box(canvas, {40, 40}, Red, {-20, 0});
    Box(card, {40, 40}, Green, {40, 0});
    auto& group = card.Add<GraphicGroup>();
    group.values.floats["_Progress"] = 0.75f; // of both together
    group.overlayColor = Blue.WithAlpha(0.5f);
    const auto picture = Render();
    ExpectPixel(picture, {-3, 0}, {0.5f, 0, 0.5f});
    ExpectPixel(picture, {15, 0}, {0, 0.5f, 0.5f});
    ExpectPixel(picture, {25, 0}, Black);
}

TEST_F(DrawTest, SpritesAndTextsShareOneDrawCall) {
    for (int i = 0; i < 20; ++i) Box(canvas, vec2(5 + i), Red, {i * 4 - 40, 0}).Add<Label>().text = std::to_string(i);
    Render();
    EXPECT_EQ(Screen::Get().statistics().drawCalls, 1);
}

TEST_F(DrawTest, AlternatingMaterialsShareDrawCallsUnlessTheyOverlap) {
    for (const float x : {-60, -20, 20, 60}) {
        Box(canvas, {20, 20}, Red, {x, 0});
        Box(canvas, {10, 10}, Green, {x, 0}).Get<Image>()->material = MaterialOf("Additive"); // equal copies
    }
    ExpectPixel(Render(), {60, 0}, {1, 1, 0});
    EXPECT_EQ(Screen::Get().statistics().drawCalls, 2);

    Box(canvas, {10, 10}, Blue, {-60, 0});
    ExpectPixel(Render(), {-60, 0}, Blue);
    EXPECT_EQ(Screen::Get().statistics().drawCalls, 3);

    // Another stack joins the same three calls; a call of its own in the middle of it does not split them.
    Box(canvas, {20, 20}, Red, {0, 30});
    auto& middle = *Box(canvas, {10, 10}, White, {0, 30}).Get<Image>();
    middle.material = MaterialOf("Additive"), middle.material->colors["_Color"] = Green;
    Box(canvas, {4, 4}, Blue, {0, 30});
    const auto picture = Render();
    ExpectPixel(picture, {0, 30}, Blue), ExpectPixel(picture, {3, 30}, {1, 1, 0}), ExpectPixel(picture, {8, 30}, Red);
    EXPECT_EQ(Screen::Get().statistics().drawCalls, 4);
}

TEST_F(DrawTest, OpaqueScreenHidesWhatItCovers) {
    UseSceneCamera();
    Board({0, 0, 10}, {4, 4}, Red).materials = {MaterialOf("Additive")};
    auto& overlay = SceneObject::Make("Overlay");
    overlay.Add<Canvas>().referenceResolution = {200, 100};
    Box(overlay, {10, 10}, Blue).Get<Image>()->material = MaterialOf("Additive");
    auto& screen = Box(overlay, {200, 100}, Green);
    ExpectPixel(Render(), {0, 0}, Green);
    EXPECT_EQ(Screen::Get().statistics().drawCalls, 1);

    screen.alpha = 0.5f;
    ExpectPixel(Render(), {0, 0}, {0.5f, 0.5f, 0.5f});
    screen.alpha = 1, screen.position.x = 101;
    ExpectPixel(Render(), {-10, 0}, Red);
}

/// Large quads have shaders of their own, and what they hide is cut out of the quads below.
TEST_F(DrawTest, LargeQuadChangesOnlyItsOwnPixels) {
    Screen::Get().SetSize({800, 400});
    auto& below = SceneObject::Make("Below", canvas);
    below.Add<RawImage>().texture = Stripes({Red, Blue, White, Red});
    below.size = {190, 90}, below.scale.x = -1;
    const auto before = Render();

    auto& group = SceneObject::Make("Group", canvas);
    Box(group, {100, 60}, Green, {-30, 10});
    Box(group, {10, 10}, Green);
    const Rect covered{{80, 120}, {400, 240}};
    for (const float groupAlpha : {1.f, 0.5f}) {
        group.alpha = groupAlpha;
        const auto after = Render();
        const auto rgb = [](const Color& color) { return vec3(color.r, color.g, color.b); };
        int wrong = 0;
        for (int y = 0; y < 400; ++y)
            for (int x = 0; x < 800; ++x) {
                const float share = covered.Contains(vec2(x, y) + 0.5f) ? groupAlpha : 0;
                const vec3 expected = glm::mix(rgb(before.Pixel(x, y)), rgb(Green), share);
                wrong += glm::distance(rgb(after.Pixel(x, y)), expected) > 0.02f;
            }
        EXPECT_EQ(wrong, 0) << "at alpha " << groupAlpha;
    }
}

TEST_F(DrawTest, QuadBehindAnOpaqueOneIsNotDrawn) {
    Screen::Get().SetSize({800, 400});
    Box(canvas, {20, 20}, Red).Get<Image>()->material = MaterialOf("Additive");
    auto& panel = Box(canvas, {100, 60}, Green);
    Render();
    const int callsWhileHidden = Screen::Get().statistics().drawCalls;
    panel.Get<Image>()->color.a = 0.9f;
    Render();
    EXPECT_EQ(Screen::Get().statistics().drawCalls, callsWhileHidden + 1);
}

TEST_F(DrawTest, LeastRecentlyDrawnTexturesAreFreedAboveTheBudget) {
    auto& box = Box(canvas, {80, 80}, Red);
    Render();
    const auto budget = Screen::Get().statistics().textureBytes + 60'000;
    Screen::Get().SetTextureBudget(budget);
    for (int size = 81; size < 95; ++size) {
        box.size = vec2(size);
        ExpectPixel(Render(), {size / 2 - 1, 0}, Red);
        EXPECT_LE(Screen::Get().statistics().textureBytes, budget);
    }
}

TEST_F(DrawTest, FullAtlasEvictsOldRastersButNoneThatIsDrawn) {
    constexpr int FitIntoTwoPages = 100;
    std::vector<std::shared_ptr<const Sprite>> held;
    // Of each box one column of pixels is seen.
    const auto drawNewBoxes = [&](int count) {
        auto& boxes = SceneObject::Make("Boxes", canvas);
        for (int i = count - 1; i >= 0; --i)
            held.push_back(Box(boxes, {380, 190}, i % 2 ? Red : Green, {i - 289, 0}).Get<Image>()->sprite);
        const auto picture = Render();
        for (int i = 0; i < count; ++i) ExpectPixel(picture, {i - 100, 0}, i % 2 ? Red : Green);
        boxes.Destroy();
    };
    for (int frame = 0; frame < 6; ++frame) drawNewBoxes(25);
    EXPECT_LE(Screen::Get().statistics().textures, FitIntoTwoPages);
    drawNewBoxes(FitIntoTwoPages + 10);
}

TEST_F(DrawTest, LostContextIsMadeAgainWithItsTextures) {
    Box(canvas, {40, 40}, Red).Add<Label>().text = "Hi";
    const auto before = Render();
    Screen::Get().ResetGraphics();
    EXPECT_EQ(Screen::Get().statistics().textures, 0u);
    EXPECT_TRUE(std::ranges::equal(Render().pixels(), before.pixels()));
}

TEST(ShelfPacker, RectanglesNeverOverlapAndFreedRoomIsUsedAgain) {
    ShelfPacker packer({256, 256});
    std::mt19937 random(1);
    std::deque<Rect> taken;
    for (int i = 0; i < 2000; ++i) {
        const glm::ivec2 size{1 + random() % 40, 1 + random() % 40};
        const auto corner = packer.Allocate(size);
        ASSERT_TRUE(corner) << "after " << i;
        const Rect rect{*corner, size};
        ASSERT_EQ(Intersection(rect, {{0, 0}, {256, 256}}), rect);
        for (const auto& other : taken) {
            const auto overlap = Intersection(rect, other).size;
            ASSERT_EQ(overlap.x * overlap.y, 0);
        }
        taken.push_back(rect);
        if (taken.size() > 12) packer.Free(taken.front().min), taken.pop_front();
    }
    for (const auto& rect : taken) packer.Free(rect.min);
    EXPECT_TRUE(packer.Allocate({256, 256}));
}

} // namespace
