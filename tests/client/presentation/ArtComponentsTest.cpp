#include "client/presentation/materials/AnimationTextureUtility.h"
#include "client/presentation/materials/MaterialProperties.h"
#include "client/presentation/materials/SetInstancedCardProperties.h"
#include "client/presentation/materials/UiMaterialSplit.h"
#include "client/presentation/motion/TimelineMovedObject.h"
#include "client/presentation/post_effects/Bloom.h"
#include "client/presentation/post_effects/BloomRenderFeature.h"
#include "client/presentation/preview/SetAnimation.h"
#include "client/start/CoreInstaller.h"
#include "common/container/Container.h"
#include "engine/animation/animator/Animator.h"
#include "engine/assets/Content.h"
#include "engine/math/VisualRandom.h"
#include "engine/render/Screen.h"
#include "engine/render/renderers/Mesh.h"
#include "engine/stage/Light.h"
#include "engine/stage/ParticleSystem.h"
#include "tests/client/TempContent.h"
#include "tests/engine/WorldTest.h"
#include <fmt/ranges.h>
#include <glm/geometric.hpp>

namespace Korvane::Client {

struct ArtComponentsTest : WorldTest {
    const TempContent content;
    int files = 0;
    ArtComponentsTest() {
        RegisterClient();
        VisualRandom::Seed(1);
    }

    SceneObject& Make(const std::string& json) {
        const auto path = "parts/Test" + std::to_string(++files);
        content.Write(path, json);
        return Copy(Content::Get().Template(path));
    }
    static ShaderValues& ValuesOf(const SceneObject& root, const std::string& path) {
        return root.Find(path)->Get<Renderer>()->values;
    }
};

// ---- motion

TEST_F(ArtComponentsTest, MovedObjectClosesItsShareOfTheGapEachFrame) {
    auto& root = Make(R"({ "children": [ { "name": "Pose" },
                           { "name": "Model", "TimelineMovedObject": { "_timelineObject": "/Pose" } } ] })");
    auto& model = *root.Find("Model");
    model.Get<TimelineMovedObject>()->SetTimeLineObjectValues({8, 0, 0}, FromAngles({0, 80, 0}), vec3(5));
    Frames(1);
    EXPECT_EQ(model.position, vec3(0));
    model.Get<TimelineMovedObject>()->SetLerp(0.5f);
    Frames(2);
    EXPECT_EQ(model.position, vec3(6, 0, 0));
    EXPECT_NEAR(model.angles.y, 60, 0.01);
    EXPECT_EQ(model.scale, vec3(4));
}

TEST_F(ArtComponentsTest, AttractorsWorkFarFromTheOrigin) {
    auto& root = Make(R"({ "position": [250, 0, -10000], "children": [
        { "name": "Target", "position": [0, 4, 0], "ParticleGravitate": { "system": "/Motes", "power": 1 } },
        { "name": "Motes", "ParticleSystem": { "burst": 1, "speed": 0, "lifetime": 2 } },
        { "name": "Sparks", "ParticleSystem": { "burst": 1, "speed": 0, "lifetime": 2 }, "ShootParticles":
          { "_particleSystem": ".", "_target": "/Target", "_startAtLifePercent": 0.5, "_power": 1.5 } } ] })");
    const auto particle = [&](const char* name) { return root.Find(name)->Get<ParticleSystem>()->Particles().at(0); };
    Frames(3);
    EXPECT_NEAR(glm::distance(particle("Motes").velocity, vec3(0, 3, 0)), 0, 0.01);
    Frames(5);
    EXPECT_EQ(particle("Sparks").position, vec3(0));
    Frames(1);
    EXPECT_NEAR(particle("Sparks").position.y, 1.5, 0.01);
    Frames(4);
    EXPECT_NEAR(particle("Sparks").position.y, 4, 0.01);
}

// ---- light

TEST_F(ArtComponentsTest, FlickerRunsOnceAfterAnyNumberOfHides) {
    auto& torch = Make(R"({ "Light": {}, "FlickeringLight":
        { "_curve": [[0, 0], [1, 1]], "_speedMin": 0.5, "_speedMax": 0.5, "_maxIntensity": 2 } })");
    const auto& light = *torch.Get<Light>();
    Frames(1);
    torch.SetActive(false);
    const float hidden = light.intensity;
    Frames(2);
    EXPECT_EQ(light.intensity, hidden);

    torch.SetActive(true);
    std::vector<float> cycle;
    for (int i = 0; i < 8; ++i, Frames(1)) cycle.push_back(light.intensity);
    EXPECT_EQ(cycle[3], 2);
    EXPECT_EQ(cycle[7], 2);
    EXPECT_LT(cycle[4], 1);
}

TEST_F(ArtComponentsTest, FlickerWithoutDurationTakesOneFrame) {
    auto& torch = Make(R"({ "Light": {}, "FlickeringLight": { "_curve": [[0, 0], [1, 1]], "_maxIntensity": 2 } })");
    Frames(2, 0);
    EXPECT_EQ(torch.Get<Light>()->intensity, 2);
}

TEST_F(ArtComponentsTest, EnvironmentThatIsShownLastLightsTheScene) {
    Container services;
    InstallCore(services);
    services.SetAsGlobal();
    auto& meadow = Make(R"({ "use": "bundles/meadow/Meadow" })");
    Frames(1);
    auto& globals = ShaderValues::Globals();
    const Color morning = globals.colors["_GlobalTint"];
    const mat4 wind = globals.matrices["_WindDirection"];
    EXPECT_EQ(globals.vectors["_UV"], vec4(40, 20, 0, 0.3f));

    meadow.SetActive(false);
    Make(R"({ "use": "bundles/sockshore/SockShore" })");
    EXPECT_NE(globals.colors["_GlobalTint"], morning);
    EXPECT_NE(globals.matrices["_WindDirection"], wind);
    meadow.SetActive(true);
    EXPECT_EQ(globals.colors["_GlobalTint"], morning);
    EXPECT_EQ(globals.matrices["_WindDirection"], wind);
}

// ---- materials

TEST_F(ArtComponentsTest, SplitConfinesAValueToItsOwnGraphics) {
    const std::string card = R"({ "Image": { "material": "Path" }, "UiMaterialSplit": { "_images": [".", "Edge"] },
        "MaterialProperties": { "_value": 1, "_normalizedRangeProperties": [ { "Images": ["."], "PropertyName": "_Range" } ] },
        "children": [ { "name": "Edge", "Image": {} } ] })";
    auto &burnt = Make(card), &other = Make(card);
    burnt.Get<UiMaterialSplit>()->Initialize();
    burnt.Get<MaterialProperties>()->SetValue(0.25f);
    EXPECT_EQ(burnt.Find("Edge")->Get<Image>()->material->floats["_Range"], 0.25f);
    EXPECT_EQ(other.Get<Image>()->material->floats["_Range"], 1);
}

TEST_F(ArtComponentsTest, CardFollowsItsMarkersAndKeepsItsStateUntilAsked) {
    auto& card = Make(R"({ "SetInstancedCardProperties": { "_markerLeft": ".", "_markerRight": "Right" }, "children": [
        { "name": "Right" }, { "name": "Mask", "Billboard": {} }, { "name": "Content", "Billboard": {} } ] })");
    auto& properties = *card.Get<SetInstancedCardProperties>();
    properties.Initialize(card.GetAllInChildren<Renderer>());
    properties.SetCardState(0.5f, 1);
    card.Find("Right")->position = {3, 4, 0};
    card.Find("Mask")->Destroy();
    Frames(2);
    auto& values = ValuesOf(card, "Content");
    EXPECT_EQ(values.vectors["_MarkerRight"], vec4(3, 4, 0, 0));
    EXPECT_EQ(values.floats["_Brightness"], 1);
    properties.SetProperties();
    EXPECT_EQ(values.floats["_Brightness"], 0.5f);
}

TEST_F(ArtComponentsTest, MothChainsClipsOnlyWhileItIsSeen) {
    auto& root = Make(
        R"({ "Camera": {}, "children": [ { "name": "Moth", "use": "parts/scenery/Moth", "position": [0, 0, 5] } ] })");
    auto& values = ValuesOf(root, "Moth");
    std::map<float, int> clips; // by their first pose
    for (int frame = 0; frame < 8000; ++frame, Frames(1)) {
        ASSERT_LE(values.floats["_AnimationTime"], values.floats["_AnimationLength"]);
        if (values.floats["_AnimationTime"] == 0) ++clips[values.vectors["_AnimationTextureSection"].x];
    }
    ASSERT_EQ(clips.size(), 3u);
    EXPECT_NEAR(clips[0] / float(clips[0] + clips[12] + clips[26]), 0.7, 0.06);

    root.Find("Moth")->position.z = -5;
    Frames(1);
    const float stopped = values.floats["_AnimationTime"];
    Frames(3);
    EXPECT_EQ(values.floats["_AnimationTime"], stopped);
    root.Find("Moth")->position.z = 5;
    Frames(3);
    EXPECT_NE(values.floats["_AnimationTime"], stopped);
}

TEST_F(ArtComponentsTest, ClipsWithoutLengthStayOnTheirFirstPose) {
    auto& root = Make(
        R"({ "Camera": {}, "children": [ { "name": "Moth", "position": [0, 0, 5], "MeshRenderer": { "mesh": "Moth" },
        "AnimationTextureUtility": { "SimpleMode": false, "Renderer": ".", "Data": { "SecondaryAnimationData": [{}] } } } ] })");
    Frames(3);
    EXPECT_EQ(ValuesOf(root, "Moth").floats["_AnimationTime"], 0);
}

TEST_F(ArtComponentsTest, SetAnimationFiresItsTriggerOnce) {
    auto& model =
        Make(R"({ "Animator": { "controller": { "states": { "Idle": {} } } }, "SetAnimation": { "model": "." } })");
    auto& tester = *model.Get<SetAnimation>();
    auto& animator = *model.Get<Animator>();
    for (const auto& [animation, trigger] : {std::pair(SetAnimation::Animation::Incapacited, "IncapacitedTrigger"),
                                             {SetAnimation::Animation(99), "BuffTrigger"}}) {
        tester.anim = animation;
        tester.Play = true;
        Frames(1);
        EXPECT_EQ(animator.GetFloat(trigger), 1);
        animator.ResetTrigger(trigger);
        Frames(1);
        EXPECT_EQ(animator.GetFloat(trigger), 0);
    }
}

// ---- bloom

struct RecordingPassContext final : PassContext {
    std::shared_ptr<RenderTexture> source;
    std::vector<std::string> blits;

    const std::shared_ptr<RenderTexture>& picture() const override { return source; }
    std::shared_ptr<RenderTexture> Temporary(int width, int height, bool) override {
        return std::make_shared<RenderTexture>(width, height);
    }
    void Blit(const std::shared_ptr<const Texture>&, const std::shared_ptr<RenderTexture>& to, const Material&,
              int pass) override {
        blits.push_back(fmt::format("{}:{}x{}", pass, to->width(), to->height()));
    }
};

TEST_F(ArtComponentsTest, BloomPassGoesDownItsLevelsAndBackUp) {
    const auto blitsOf = [](int width, int height, int iteration) {
        RecordingPassContext context;
        context.source = std::make_shared<RenderTexture>(width, height);
        BloomRenderPass().Execute(context, {.Iteration = iteration});
        return fmt::format("{}", fmt::join(context.blits, " "));
    };
    EXPECT_EQ(blitsOf(1920, 1080, 4),
              "0:1920x1080 1:960x540 1:480x270 1:240x135 2:480x270 2:960x540 2:1920x1080 3:1920x1080");
    EXPECT_EQ(blitsOf(3, 1, 2), "0:3x1 1:1x1 2:3x1 3:3x1");
    EXPECT_EQ(blitsOf(8, 8, 1), "0:8x8 3:8x8");
    EXPECT_EQ(blitsOf(8, 8, 0), "");
}

TEST_F(ArtComponentsTest, GamesBloomSparesLitWhiteAndSpreadsAFlame) {
    Screen::Get().SetSize({320, 160});
    Make(R"({ "use": "parts/Bloom", "Camera": {}, "children": [
        { "Backdrop": { "sprite": "black" } },
        { "position": [-3, 0, 5], "Billboard": { "sprite": { "layers": [{}] }, "pivot": 0.5, "shadow": 0, "materials": ["scenery/Lit"] } },
        { "position": [3, 0, 5], "Billboard": { "sprite": { "layers": [ { "top": "#FF8000" } ] }, "pivot": 0.5, "shadow": 0 } } ] })");
    Frames(1);
    const auto picture = Screen::Get().Capture();
    EXPECT_GT(picture.Pixel(77, 80).b, 0.9);
    EXPECT_EQ(picture.Pixel(77, 100).ToHex(), "000000FF");
    EXPECT_GT(picture.Pixel(243, 100).r, 0.1);
}

TEST_F(ArtComponentsTest, BloomPlaneCoversTheViewWithWholeQuads) {
    Screen::Get().SetSize({1080, 1920});
    for (const auto& [iterations, quads] : {std::pair(4, 67 * 120), {0, 10 * 19}, {40, 1}}) {
        auto& root = Make(fmt::format(
            R"({{ "Camera": {{}}, "Bloom": {{ "MainCamera": ".", "_bloomCamera": "Second", "_plane": "Plane",
            "_iterations": {}, "_resolution": {} }}, "children": [ {{ "name": "Second", "Camera": {{}} }}, {{ "name": "Plane", "MeshRenderer": {{}} }} ] }})",
            iterations, iterations ? 1 : 0.01));
        const auto& plane = *root.Find("Plane");
        EXPECT_EQ(plane.Get<MeshRenderer>()->mesh->vertices.size(), 4u * quads);
        root.angles.y = 30;
        root.Get<Camera>()->lens.fieldOfView = 20;
        Frames(1);
        EXPECT_LT(glm::distance(vec2(root.Get<Camera>()->WorldToViewport(plane.ToWorld({1, 1, 0}))), vec2(1)), 0.001);
    }
}

} // namespace Korvane::Client
