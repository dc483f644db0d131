#include "common/json/Json.h"
#include "engine/render/Painter.h"
#include "engine/render/Shader.h"
#include "engine/render/cache/TextureCache.h"
#include "engine/render/gl/Window.h"
#include "engine/render/renderers/LineRenderer.h"
#include "engine/render/renderers/RenderGroup.h"
#include "engine/scene/Atmosphere.h"
#include "engine/stage/Light.h"
#include "tests/engine/DrawTest.h"

using namespace Engine;

namespace {

struct SceneDrawTest : DrawTest {
    Camera& camera = UseSceneCamera();

    static MeshRenderer& AddMesh(const std::shared_ptr<Mesh>& mesh, vec3 at = {0, 0, 10}) {
        auto& renderer = SceneObject::Make("Mesh").Add<MeshRenderer>();
        renderer.object().position = at, renderer.mesh = mesh;
        return renderer;
    }
    /// A red square with a green one that overlaps its right half and would lie behind it by distance.
    static RenderGroup& AddDoll() {
        auto& doll = SceneObject::Make("Doll").Add<RenderGroup>();
        doll.object().position.z = 10;
        Board({0, 0, 0}, {4, 4}, Red, doll.object());
        Board({2, 0, 0.01f}, {4, 4}, Green, doll.object());
        return doll;
    }
};

TEST_F(SceneDrawTest, SortedByLayerThenOrderThenDistanceBelowOverlayCanvases) {
    Board({0, 0, 10}, {4, 8}, Red);
    Board({4, 0, 20}, {8, 16}, Green);
    Board({-1, 0, 5}, {2, 4}, Blue).order = -1;
    auto& card = Board({0, -9, 30}, {3, 3}, Blue);
    card.sortingLayer = "Cards", card.order = -5;
    auto& overlay = SceneObject::Make("Overlay");
    overlay.Add<Canvas>().referenceResolution = {200, 100};
    Box(overlay, {10, 10}, White, {0, 20});
    const auto picture = Render();
    ExpectPixel(picture, {12, 0}, Red); // over the green that is farther away
    ExpectPixel(picture, {25, 0}, Green);
    ExpectPixel(picture, {-12, 0}, Red);
    ExpectPixel(picture, {-30, 0}, Blue);
    ExpectPixel(picture, {0, -30}, Blue);
    ExpectPixel(picture, {0, 20}, White);
}

TEST_F(SceneDrawTest, CanvasInTheSceneStandsBetweenBillboards) {
    auto& sign = SceneObject::Make("Sign");
    sign.Add<Canvas>().mode = Canvas::Mode::Scene;
    sign.position.z = 10, sign.scale = vec3(0.1f);
    Box(sign, {60, 20}, Green);
    Board({-1, 0, 5}, {1, 1}, Red);
    Board({4, 0, 20}, {4, 8}, Blue);
    const auto picture = Render();
    ExpectPixel(picture, {-20, 0}, Red);
    ExpectPixel(picture, {20, 0}, Green);
    ExpectPixel(picture, {20, 15}, Blue);
}

TEST_F(SceneDrawTest, MirroredBillboardPopsInWithARasterOfItsFullSize) {
    Gl::Window window;
    Gl::Context context{window};
    TextureCache cache{context, true};
    Painter painter{cache, ShaderLibrary::Get()};
    painter.Begin(View::Of(camera, {200, 100}));
    auto& board = Board({0, 0, 10}, {-3.2f, 3.2f}, Red);
    board.object().scale = vec3(0.1f);
    board.Draw(painter, board.object().WorldPlacement().toWorld);
    EXPECT_NEAR(painter.drawList().commands.front().texture->rasterSize.pixels.x, 32, 1);
}

TEST_F(SceneDrawTest, SquashedBillboardIsSlantedAsAPictureWouldBe) {
    auto& board = Board({0, 0, 10}, {8, 8}, Red);
    const auto diamond = std::make_shared<Sprite>();
    diamond->layers = {{.size = vec2(0.5f), .angle = 45}};
    board.sprite = diamond, board.object().scale = {1, 0.5f, 1};
    const auto picture = Render();
    ExpectPixel(picture, {20, 0}, Red);
    ExpectPixel(picture, {0, 11}, Red);
    ExpectPixel(picture, {10, 12}, Black); // a box of 40 x 20 pixels that is turned would reach this far
}

TEST_F(SceneDrawTest, CloseUpMagnifiesOutlines) {
    const auto framed = std::make_shared<Sprite>();
    framed->layers = {{.top = Green, .stroke = Red, .line = 43}}; // four pixels
    Board({0, 0, 10}, {4, 4}, White).sprite = framed;
    ExpectPixel(Render(), {-14, 0}, Green);
    camera.lens.referenceHeight /= 4;
    ExpectPixel(Render(), {-14, 0}, Red);
}

TEST_F(SceneDrawTest, FloorThatReachesBehindTheCameraIsFoggedByDistance) {
    auto& floor = SceneObject::Make("Floor").Add<Floor>();
    floor.object().position.y = -2;
    floor.sprite = SolidSprite(), floor.size = vec2(400), floor.color = Red;
    auto& atmosphere = Atmosphere::Get();
    atmosphere.fogColor = Blue, atmosphere.fogStart = 10, atmosphere.fogEnd = 20;
    atmosphere.ambient = {0.5f, 1, 1};
    const auto picture = Render();
    ExpectPixel(picture, {0, -40}, {0.5f, 0, 0});
    ExpectPixel(picture, {0, -5}, Blue);
    ExpectPixel(picture, {0, 5}, Black);
}

TEST_F(SceneDrawTest, PointLightBrightensWhatIsInItsRange) {
    Board({0, 0, 10}, {16, 4}, {0.25f, 0.25f, 0.25f}).materials = {MaterialOf("Lit")};
    auto& light = SceneObject::Make("Light").Add<Light>();
    light.object().position = {-5, 0, 10};
    light.color = Red, light.intensity = 2, light.range = 4;
    const auto picture = Render();
    ExpectPixel(picture, {-50, 0}, {0.75f, 0.25f, 0.25f});
    ExpectPixel(picture, {0, 0}, {0.25f, 0.25f, 0.25f});
    light.SetEnabled(false);
    ExpectPixel(Render(), {-50, 0}, {0.25f, 0.25f, 0.25f});
}

TEST_F(SceneDrawTest, AdditiveLineAddsToWhatIsBehindIt) {
    Board({0, 0, 12}, {4, 10}, Red);
    auto& line = SceneObject::Make("Line").Add<LineRenderer>();
    line.object().position.z = 10;
    line.points = {{-4, 3, 0}, {4, 3, 0}}, line.width = 0.5f, line.color = Blue;
    line.materials = {MaterialOf("Additive")};
    const auto picture = Render();
    ExpectPixel(picture, {0, 30}, {1, 0, 1});
    ExpectPixel(picture, {35, 30}, Blue);
}

// ---- groups

TEST_F(SceneDrawTest, GroupIsSortedFadedAndFlashedAsOnePicture) {
    Board({0, 2, 10.005f}, {12, 1}, Blue); // between the two parts by distance
    auto& doll = AddDoll();
    auto picture = Render();
    ExpectPixel(picture, {10, 0}, Green);
    ExpectPixel(picture, {30, 18}, Green);

    doll.object().alpha = 0.5f, doll.overlayColor = Blue.WithAlpha(0.5f);
    picture = Render();
    ExpectPixel(picture, {-10, 0}, {0.25f, 0, 0.25f});
    ExpectPixel(picture, {10, 0}, {0, 0.25f, 0.25f}); // no red shows through
    ExpectPixel(picture, {50, 18}, Blue);             // the doll fades alone
}

TEST_F(SceneDrawTest, TurningGroupNarrowsMirrorsAndNeverVanishes) {
    auto& doll = AddDoll();
    doll.turns = true;
    doll.object().angles.y = 60;
    auto picture = Render();
    ExpectPixel(picture, {17, 0}, Green);
    ExpectPixel(picture, {23, 0}, Black);
    doll.object().angles.y = 180;
    picture = Render();
    ExpectPixel(picture, {-35, 0}, Green);
    ExpectPixel(picture, {10, 0}, Red);
    doll.object().angles.y = 89.9f;
    ExpectPixel(Render(), {2, 0}, Green);
}

// ---- meshes

TEST_F(SceneDrawTest, MeshShowsOnlyItsFrontFacesAlsoWhenMirrored) {
    auto& object = AddMesh(Square()).object();
    EXPECT_GT(Render().Pixel(100, 50).g, 0.6f);
    object.scale.x = -1;
    EXPECT_GT(Render().Pixel(100, 50).g, 0.6f);
    object.angles.y = 180;
    ExpectPixel(Render(), {0, 0}, Black);
}

TEST_F(SceneDrawTest, SolidsIntersectByDepthAndHaveSmoothEdges) {
    auto &left = AddMesh(Square()), &right = AddMesh(Square());
    left.color = Red, left.object().angles.y = -30;
    right.color = Green, right.object().angles.y = 30;
    Board({0, 0, 15}, {18, 1}, Blue);
    const auto picture = Render();
    EXPECT_GT(picture.Pixel(90, 50).r, 0.6f);
    EXPECT_GT(picture.Pixel(110, 50).g, 0.6f);
    EXPECT_EQ(picture.Pixel(90, 50).b, 0);
    ExpectPixel(picture, {50, 0}, Blue);

    int partlyCovered = 0; // along the slanted upper edge
    for (int x = 83; x < 97; ++x)
        for (int y = 66; y < 76; ++y) partlyCovered += picture.Pixel(x, y).r > 0.1f && picture.Pixel(x, y).r < 0.55f;
    EXPECT_GT(partlyCovered, 4);
}

TEST_F(SceneDrawTest, SubMeshesTakeTheirOwnMaterialsTexturesAndVertexColours) {
    const auto square = Square();
    square->subMeshes = {1};
    square->colors.assign(4, {1, 0.5f, 1});
    auto& renderer = AddMesh(square);
    renderer.materials = {MaterialOf("Default"), MaterialOf("Default")};
    renderer.materials[0]->textures["_MainTex"] = Stripes({Red, Red, Green, Green});
    renderer.materials[1]->colors["_Color"] = Blue;
    const auto picture = Render();
    ExpectPixel(picture, {-15, 15}, Red);
    ExpectPixel(picture, {10, 17}, {0, 0.5f, 0});
    ExpectPixel(picture, {15, -15}, Blue);
}

TEST_F(SceneDrawTest, SmallMeshesShareADrawCallUnlessTheirShaderNeedsTheMesh) {
    const auto material = MaterialOf("Default");
    const int before = (Render(), Screen::Get().statistics().drawCalls);
    for (const float x : {-5, 5}) {
        auto& renderer = AddMesh(Square());
        renderer.materials = {material}, renderer.object().position.x = x, renderer.color = x < 0 ? Red : Green;
    }
    const auto picture = Render();
    ExpectPixel(picture, {-50, 0}, Red), ExpectPixel(picture, {0, 0}, Black), ExpectPixel(picture, {50, 0}, Green);
    EXPECT_EQ(Screen::Get().statistics().drawCalls, before + 1);

    material->shader = "Korvane/Path"; // reads the second uvs
    Render();
    EXPECT_EQ(Screen::Get().statistics().drawCalls, before + 2);
}

TEST_F(SceneDrawTest, MeshFollowsItsChangesAndItsPose) {
    const auto square = Square();
    auto& renderer = AddMesh(square);
    renderer.materials = {MaterialOf("Default")};
    ExpectPixel(Render(), {30, 0}, Black);
    square->vertices[2].x = square->vertices[3].x = 4;
    square->poses = {square->vertices};
    square->poses[0][2].x = square->poses[0][3].x = 8;
    square->Apply();
    ExpectPixel(Render(), {30, 0}, White);

    renderer.pose = 0.5f;
    const auto picture = Render();
    ExpectPixel(picture, {55, 0}, White);
    ExpectPixel(picture, {65, 0}, Black);
    EXPECT_EQ(renderer.Bake()->vertices[2], vec3(6, 2, 0));
}

TEST_F(SceneDrawTest, MeshWithAnIndexOutOfRangeIsRefused) {
    const auto square = Square();
    square->triangles.back() = 4;
    EXPECT_THROW(square->Loaded(), ContentError);
    AddMesh(square);
    Render();
    ExpectPixel(Render(), {0, 0}, Black);
    EXPECT_THAT(failures.Take(), testing::ElementsAre(testing::HasSubstr("a vertex that is not there")));
}

// ---- render textures

TEST_F(DrawTest, RenderTextureHasNoDarkFringeAndEndsWithItsLastHolder) {
    Box(canvas, {200, 100}, Green);
    Render();
    const auto before = Screen::Get().statistics().textures;
    auto& camera = SceneObject::Make("Studio").Add<Camera>();
    camera.object().position.z = -10000;
    camera.target = std::make_shared<RenderTexture>(20, 20, true);
    Board({0, 0, 10}, {5, 5}, White, camera.object()).object().angles.z = 30;
    auto& image = SceneObject::Make("Frame", canvas).Add<RawImage>();
    image.object().size = {80, 80}, image.texture = camera.target;
    const auto picture = Render();
    ExpectPixel(picture, {0, 0}, White);
    ExpectPixel(picture, {38, 0}, Green);
    for (int x = 100; x < 140; ++x) EXPECT_GT(picture.Pixel(x, 50).g, 0.98f);

    camera.object().Destroy(), image.object().Destroy();
    Render();
    EXPECT_EQ(Screen::Get().statistics().textures, before);
}

} // namespace
