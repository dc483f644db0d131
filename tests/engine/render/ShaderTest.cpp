#include "engine/render/Shader.h"
#include "engine/assets/Content.h"
#include "engine/render/PostEffect.h"
#include "engine/render/RenderProfile.h"
#include "engine/scene/Atmosphere.h"
#include "tests/common/TempFolder.h"
#include "tests/engine/DrawTest.h"
#include <fstream>

using namespace Engine;
using testing::ElementsAre, testing::HasSubstr;

namespace {

/// The game's shaders, and those that a test adds.
struct ShaderTest : DrawTest {
    TempFolder folder;
    ShaderTest() {
        auto& content = Content::Get();
        copy(content.folder / "shaders", folder.path / "shaders", std::filesystem::copy_options::recursive);
        content.folder = folder.path;
    }
    std::shared_ptr<Material> WriteShader(const std::string& name, const std::string& text) {
        std::ofstream(folder.path / "shaders" / (name + ".glsl")) << text;
        return MaterialOf(name);
    }
};

TEST_F(DrawTest, VariantThatWasNotWarmedUpIsReportedOnce) {
    Screen::Get().WarmUpShaders();
    auto& image = SceneObject::Make("", canvas).Add<RawImage>();
    image.object().size = {20, 20}, image.material = MaterialOf("Additive");
    image.texture = std::make_shared<Texture>(50, 50);
    Render();
    EXPECT_THAT(RenderProfile::Get().coldVariants, testing::IsEmpty());

    image.texture = std::make_shared<Texture>(64, 50);
    Render(), Render();
    EXPECT_THAT(RenderProfile::Get().coldVariants, testing::ElementsAre("Additive: #pragma variant 4x3"));
}

TEST_F(ShaderTest, UniformTakesTheMostSpecificValue) {
    auto& camera = UseSceneCamera();
    auto& board = Board({0, 0, 10}, {4, 4}, White);
    board.materials = {WriteShader("Level", "uniform float _Level = 0.1;\n"
                                            "vec4 Fragment() { return vec4(_Level, 0.0, 0.0, 1.0); }")};
    Board({6, 0, 10}, {4, 4}, White).materials = {MaterialOf("Level")};
    ExpectPixel(Render(), {0, 0}, {0.1f, 0, 0});
    float level = 0.1f;
    for (auto* values : std::initializer_list<ShaderValues*>{&ShaderValues::Globals(), &camera.values,
                                                             &board.material(), &board.values}) {
        values->floats["_Level"] = level += 0.2f;
        ExpectPixel(Render(), {0, 0}, {level, 0, 0});
    }
    ExpectPixel(Render(), {60, 0}, {0.5f, 0, 0}); // the other board has only the camera's
    EXPECT_TRUE(board.material().HasProperty("_Level"));
    EXPECT_FALSE(board.material().HasProperty("_Stealth"));
}

TEST_F(ShaderTest, IsolatedCameraIgnoresGlobalsAndAtmosphere) {
    auto& camera = UseSceneCamera();
    Board({0, 0, 10}, {4, 4}, White).materials = {MaterialOf("Default")};
    ShaderValues::Globals().colors["_Color"] = {1, 1, 0};
    Atmosphere::Get().ambient = {1, 0, 1};
    ExpectPixel(Render(), {0, 0}, Red);
    camera.isolated = true;
    ExpectPixel(Render(), {0, 0}, White);
}

TEST_F(ShaderTest, VertexStageMovesASpriteAndATextureDoesNotLeakToTheNextDraw) {
    const auto moved = WriteShader("Moved", "uniform mat4 _Move;\n"
                                            "uniform sampler2D _Map = black;\n"
                                            "varying float strength;\n"
                                            "#pragma vertex\n"
                                            "void Vertex() {\n"
                                            "    position = (_Move * vec4(position, 1.0)).xyz, strength = 0.5;\n"
                                            "}\n"
                                            "#pragma fragment\n"
                                            "vec4 Fragment() { return vec4(texture(_Map, uv).rg, strength, 1.0); }");
    moved->matrices["_Move"] = mat4(1), moved->matrices["_Move"][3].x = 60;
    moved->textures["_Map"] = Stripes({Red, Red, Green, Green});
    Box(canvas, {40, 40}, White).Get<Image>()->material = moved;
    Box(canvas, {40, 40}, White).Get<Image>()->material = MaterialOf("Moved");
    const auto picture = Render();
    ExpectPixel(picture, {45, 0}, {1, 0, 0.5f});
    ExpectPixel(picture, {75, 0}, {0, 1, 0.5f});
    ExpectPixel(picture, {0, 0}, {0, 0, 0.5f});
}

TEST_F(ShaderTest, MaterialWithoutAShaderAppliesTheDefaultValues) {
    using Setter = void (*)(Material&);
    const std::tuple<const char*, Setter, Color> cases[] = {
        {"_Color", [](Material& it) { it.colors["_Color"] = {0.5f, 1, 1}; }, {0.5f, 0, 0}},
        {"_Grayscale", [](Material& it) { it.floats["_Grayscale"] = 1; }, {0.3f, 0.3f, 0.3f}},
        {"_Stealth", [](Material& it) { it.floats["_Stealth"] = 1; }, {0.34f, 0.216f, 0.24f}},
        {"_Progress", [](Material& it) { it.floats["_Progress"] = 0.2f; }, Black},
        {"_Range", [](Material& it) { it.floats["_Range"] = 0.3f; }, Red},
        {"_MainTex_ST", [](Material& it) { it.vectors["_MainTex_ST"] = {0.5f, 1, 0.6f, 0}; }, Green},
        {"_Gradient", [](Material& it) { it.textures["_Gradient"] = Stripes({Blue}); }, Blue},
        {"_EffectMap",
         [](Material& it) {
             it.textures["_EffectMap"] = SolidSprite(), it.colors["_FxLightingColor"] = Blue.WithAlpha(0.5f);
         },
         {0.5f, 0, 0.5f}}};
    auto& image = *Box(canvas, {80, 40}, White).Get<Image>();
    for (const auto& [name, set, expected] : cases) {
        SCOPED_TRACE(name);
        image.material = MaterialOf("");
        image.material->textures["_MainTex"] = Stripes({Red, Red, Green, Green});
        set(*image.material);
        ExpectPixel(Render(), {-20, 0}, expected);
    }
}

TEST_F(ShaderTest, BrokenShaderIsReportedOnceWithFileAndLineAndDrawnInMagenta) {
    WriteShader("include/Broken", "// A comment.\nfloat Half() { return nothing; }");
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"Typo", "#include \"include/Noise\"\n\nvec4 Fragment() { return colour; }", "shaders/Typo.glsl:3:"},
        {"Includes", "#include \"include/Broken\"\nvec4 Fragment() { return color; }", "include/Broken.glsl:2:"},
        {"Lost", "\n#include \"include/Nothing\"", "shaders/Lost.glsl:2: there is no shader file"},
        {"Pragma", "#pragma blend aditive", "did you mean \"additive\""},
        {"Variant", "#pragma variant 4x4 _Map=3x3", "no uniform \"_Map\""},
        {"Empty", "", "shaders/Empty.glsl"},
        {"Missing", nullptr, "there is no shader \"Missing\""}};
    auto& image = *Box(canvas, {40, 40}, White).Get<Image>();
    for (const auto& [name, text, message] : cases) {
        image.material = text ? WriteShader(name, text) : MaterialOf(name);
        Render();
        ExpectPixel(Render(), {0, 0}, {1, 0, 1});
        EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr(message)));
    }
}

TEST_F(ShaderTest, PostEffectRunsItsPassesBetweenSceneAndCanvases) {
    struct RedToBlue : PostEffect {
        std::shared_ptr<Material> material;
        void Render(PassContext& context) override {
            const auto half = context.Temporary(100, 50);
            context.Blit(context.picture(), half, *material, 0);
            context.Blit(half, context.picture(), *material, 1);
        }
    };
    auto& camera = UseSceneCamera();
    auto& effect = camera.object().Add<RedToBlue>();
    effect.material = WriteShader("Two", "#pragma pass\n#pragma blend off\n"
                                         "vec4 Fragment() { return MainTexture().gbra; }\n"
                                         "#pragma pass\n#pragma blend additive\n"
                                         "vec4 Fragment() { return MainTexture() * 0.5; }");
    Board({-4, 2, 10}, {4, 4}, Red);
    auto& hud = SceneObject::Make("Hud").Add<Canvas>();
    hud.mode = Canvas::Mode::Camera, hud.referenceResolution = {200, 100};
    Box(hud.object(), {20, 20}, Red, {40, 20});
    const auto picture = Render();
    ExpectPixel(picture, {-40, 20}, {1, 0, 0.5f});
    ExpectPixel(picture, {40, 20}, Red);

    const auto textures = Screen::Get().statistics().textures;
    effect.stage = PostEffect::Stage::AfterCanvases;
    ExpectPixel(Render(), {40, 20}, {1, 0, 0.5f});
    EXPECT_EQ(Screen::Get().statistics().textures, textures); // the temporary target is used again

    effect.SetEnabled(false);
    camera.object().Add<MaterialEffect>().material =
        WriteShader("Flip", "#pragma blend off\nvec4 Fragment() { return MainTexture(1.0 - uv); }");
    ExpectPixel(Render(), {40, -20}, Red);
}

} // namespace
