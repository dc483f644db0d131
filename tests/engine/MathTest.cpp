#include "engine/math/ColorSpaces.h"
#include "engine/math/Curve.h"
#include "engine/math/VisualRandom.h"
#include "engine/scene/TransformChange.h"
#include "tests/engine/WorldTest.h"
#include <set>

using namespace Engine;

namespace {

testing::AssertionResult Near(vec3 a, vec3 b) {
    if (glm::distance(a, b) < 1e-4f) return testing::AssertionSuccess();
    return testing::AssertionFailure() << a.x << ", " << a.y << ", " << a.z << " instead of " << b.x << ", " << b.y
                                       << ", " << b.z;
}

TEST(Math, RotationsRoundTripThroughEulerAngles) {
    EXPECT_TRUE(Near(FromAngles({0, 90, 0}) * vec3(0, 0, 1), {1, 0, 0}));
    EXPECT_TRUE(Near(FromAngles({0, 0, 90}) * vec3(1, 0, 0), {0, 1, 0}));
    EXPECT_TRUE(Near(LookRotation({1, 0, 0}) * vec3(0, 0, 1), {1, 0, 0}));
    EXPECT_TRUE(Near(LookRotation({0, -2, 0}) * vec3(0, 0, 1), {0, -1, 0})); // straight down
    for (const vec3 angles :
         {vec3(10, 200, 30), vec3(90, 45, 0), vec3(270, 10, 0), vec3(0, 0, 359), vec3(300, 180, 90)})
        for (const vec3 axis : {vec3(1, 0, 0), vec3(0, 1, 0), vec3(0, 0, 1)})
            EXPECT_TRUE(Near(FromAngles(ToAngles(FromAngles(angles))) * axis, FromAngles(angles) * axis));
}

TEST(Math, RotationsInterpolateAlongTheShortestArc) {
    const quat start = FromAngles({0, 350, 0}), end = FromAngles({0, 30, 0}); // the shorter way is through 0
    EXPECT_TRUE(Near(ToAngles(Slerp(start, end, 0.5f)), {0, 10, 0}));
    EXPECT_TRUE(Near(Lerp(start, -end, 0.5f) * vec3(0, 0, 1), FromAngles({0, 10, 0}) * vec3(0, 0, 1)));
}

TEST(Math, SmoothDampArrivesWithoutOvershoot) {
    float value = 0, velocity = 0, before = 0;
    for (int i = 0; i < 90; ++i, before = value) {
        value = SmoothDamp(value, 10, velocity, 0.3f, 1000, 1 / 30.f);
        EXPECT_GE(value, before);
        EXPECT_LE(value, 10);
        if (i == 9) EXPECT_NEAR(value, 6.6, 0.3); // two thirds of the distance after the smooth time
    }
    EXPECT_NEAR(value, 10, 1e-3);
}

TEST(Math, SmoothDampRespectsTheMaximumSpeed) {
    float value = 0, velocity = 0;
    for (int i = 0; i < 30; ++i) value = SmoothDamp(value, 10, velocity, 0.3f, 2, 1 / 30.f);
    EXPECT_LE(value, 2.01f); // no faster than 2 a second
}

TEST(Math, CurveInterpolatesWithoutOvershoot) {
    const Curve line{{{0, 0}, {1, 1}}}, hill{{{0, 0}, {1, 2}, {3, 0}}};
    EXPECT_FLOAT_EQ(line.At(0.25f), 0.25f);
    EXPECT_FLOAT_EQ(hill.At(-1), 0);
    EXPECT_FLOAT_EQ(hill.At(1), 2);
    for (float t = 0; t < 3; t += 0.1f) EXPECT_LE(hill.At(t), 2);
    EXPECT_EQ(Curve().At(1), 0);
}

TEST(Math, ParsesHexColors) {
    Color color;
    EXPECT_TRUE(Color::FromHex("#F80", color) && color.ToHex() == "FF8800FF");
    EXPECT_TRUE(Color::FromHex("10203040", color) && color.ToHex() == "10203040");
    for (const char* wrong : {"", "#12", "#12345", "#GG0000", "red", "-12345"})
        EXPECT_FALSE(Color::FromHex(wrong, color));
}

TEST(Math, ColorsConvertToHsvAndBack) {
    const std::pair<Color, Hsv> cases[] = {{{1, 0, 0}, {0, 1, 1}},
                                           {{0.25f, 0.5f, 0.25f}, {1 / 3.f, 0.5f, 0.5f}},
                                           {{0, 0.5f, 1}, {7 / 12.f, 1, 1}},
                                           {{1, 0, 0.5f}, {11 / 12.f, 1, 1}},
                                           {{0.3f, 0.3f, 0.3f}, {0, 0, 0.3f}}};
    for (const auto& [color, hsv] : cases) {
        const auto [hue, saturation, value] = ToHsv(color);
        EXPECT_TRUE(Near({hue, saturation, value}, {hsv.hue, hsv.saturation, hsv.value}));
        EXPECT_EQ(FromHsv(hsv).ToHex(), color.ToHex());
    }
    EXPECT_NEAR(GammaToLinear(0.5f), 0.214, 0.001);
}

TEST(Math, GradientInterpolatesBetweenKeys) {
    const ColorGradient dawn{{{0, {0, 0, 0, 1}}, {0.5f, {1, 0, 0, 1}}, {1, {1, 1, 1, 1}}}};
    EXPECT_EQ(dawn.At(0.25f), (Color{0.5f, 0, 0, 1}));
    EXPECT_EQ(dawn.At(2), Color());
}

using TransformTest = WorldTest;

TEST_F(TransformTest, RectanglesFollowTheirAnchors) {
    auto& canvas = SceneObject::Make("Canvas"); // 1920 x 1080 units on 960 x 540 pixels
    canvas.position = {480, 270, 0}, canvas.scale = vec3(0.5f), canvas.size = {1920, 1080};
    auto& bar = SceneObject::Make("Bar", canvas);
    bar.anchorMin = {0, 1}, bar.anchorMax = {1, 1}, bar.pivot = {0.5f, 1};
    bar.size = {-200, 100}, bar.position = {0, -20, 0};
    auto& button = SceneObject::Make("Button", bar);
    button.anchorMin = button.anchorMax = button.pivot = {1, 0.5f};
    button.size = {300, 80}, button.position = {-10, 0, 0};

    EXPECT_EQ(bar.rect(), (Rect{{-860, -100}, {1720, 100}}));
    EXPECT_TRUE(Near(bar.WorldPosition(), {480, 530, 0}));
    EXPECT_TRUE(Near(button.WorldCorners()[0], {755, 485, 0}));
    EXPECT_TRUE(Near(button.WorldCorners()[2], {905, 525, 0}));
    EXPECT_TRUE(Near(button.ToLocal({905, 505, 0}), {0, 0, 0}));
    EXPECT_EQ(bar.OffsetMin(), vec2(100, -120));
    EXPECT_EQ(bar.OffsetMax(), vec2(-100, -20));

    bar.SetOffsetMin({50, -70});
    EXPECT_EQ(bar.rect().size, vec2(1770, 50));
    EXPECT_EQ(bar.OffsetMax(), vec2(-100, -20));
    bar.SetSize(0, 1000);
    EXPECT_EQ(bar.rect().size, vec2(1000, 50));

    button.layoutPosition = {40, 0}; // its place in a row; its own position is an offset from there
    EXPECT_EQ(button.AnchoredPosition(), vec2(30, 0));
    button.SetAnchoredPosition({45, 0});
    EXPECT_EQ(vec2(button.position), vec2(5, 0));
    const auto before = button.WorldPosition();
    button.SetWorldPosition(before + vec3(10, 0, 0));
    EXPECT_EQ(vec2(button.position), vec2(25, 0));
}

TEST_F(TransformTest, ChildPoseIsRelativeToItsParent) {
    auto& ship = SceneObject::Make("Ship");
    auto& sailor = SceneObject::Make("Sailor", ship);
    ship.position = {10, 0, 0}, ship.angles = {0, 90, 0};
    sailor.position = {0, 1, 2};
    EXPECT_TRUE(Near(sailor.WorldPosition(), {12, 1, 0}));
    EXPECT_TRUE(Near(sailor.Forward(), {1, 0, 0}));
    EXPECT_TRUE(Near(sailor.ToWorld({1, 0, 0}), {12, 1, -1}));
    sailor.LookAt({12, 1, 50});
    EXPECT_TRUE(Near(sailor.Forward(), {0, 0, 1}));
    sailor.Rotate({0, 1, 0}, 90);
    EXPECT_TRUE(Near(sailor.Forward(), {1, 0, 0}));
    const auto pose = sailor.WorldPose();
    ship.angles = {0, 0, 0};
    sailor.SetWorldPose(pose);
    EXPECT_TRUE(Near(sailor.WorldPosition(), {12, 1, 0}) && Near(sailor.Forward(), {1, 0, 0}));
}

TEST_F(TransformTest, ChangeFlagNoticesAMovedParent) {
    auto& parent = SceneObject::Make("Parent");
    const auto& child = SceneObject::Make("Child", parent);
    TransformChange change;
    EXPECT_TRUE(change.HasChanged(child));
    change.Clear(child);
    EXPECT_FALSE(change.HasChanged(child));
    parent.angles.y = 10;
    EXPECT_TRUE(change.HasChanged(child));
}

TEST_F(TransformTest, RandomPointsFillTheSphereEvenly) {
    constexpr int Count = 4000;
    VisualRandom::Seed(1);
    vec3 sum(0);
    int inner = 0;
    for (int i = 0; i < Count; ++i) {
        const vec3 onSurface = VisualRandom::OnUnitSphere();
        ASSERT_NEAR(glm::length(onSurface), 1, 1e-4);
        sum += onSurface;
        inner += glm::length(VisualRandom::InsideUnitSphere()) < 0.5f;
    }
    EXPECT_LT(glm::length(sum) / Count, 0.05);
    EXPECT_NEAR(inner, Count / 8, 70);
}

TEST_F(TransformTest, SameSeedRepeatsRandomValues) {
    const auto draw = [] {
        VisualRandom::Seed(7);
        std::vector<float> drawn;
        for (int i = 0; i < 20; ++i)
            drawn.push_back(VisualRandom::Between(2.f, 3.f) + float(VisualRandom::Between(0, 5)));
        return drawn;
    };
    const auto drawn = draw();
    EXPECT_EQ(drawn, draw());
    EXPECT_GE(*std::ranges::min_element(drawn), 2);
    EXPECT_LT(*std::ranges::max_element(drawn), 7);
    EXPECT_EQ(VisualRandom::Between(3, 3), 3);
}

TEST_F(TransformTest, NeighbouringSeedsBeginWithDifferentValues) {
    std::set<int> first;
    for (unsigned seed = 0; seed < 40; ++seed) {
        VisualRandom::Seed(seed);
        first.insert(VisualRandom::Between(0, 5));
    }
    EXPECT_EQ(first.size(), 5u);
}

} // namespace
