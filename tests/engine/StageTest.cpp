#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/render/Screen.h"
#include "engine/render/renderers/SpriteRenderers.h"
#include "engine/stage/Collider.h"
#include "engine/stage/ParticleSystem.h"
#include "engine/stage/VirtualCamera.h"
#include "engine/stage/Visibility.h"
#include "tests/engine/WorldTest.h"

using namespace Engine;

namespace {

testing::Matcher<vec3> Near(vec3 expected, float tolerance = 1e-2f) {
    return testing::Truly([=](vec3 it) { return glm::distance(it, expected) < tolerance; });
}

struct Stage : WorldTest {
    SceneObject& cameraObject = SceneObject::Make("Camera");
    Camera& camera = cameraObject.Add<Camera>();
    Stage() {
        cameraObject.tag = "MainCamera";
        Screen::Get().SetSize({800, 600});
    }
};

} // namespace

TEST_F(Stage, CameraConvertsBetweenWorldAndScreen) {
    cameraObject.position = {1, 2, -10};
    cameraObject.angles = {0, 90, 0}; // looks along x
    camera.lens.fieldOfView = 90;
    EXPECT_THAT(camera.WorldToScreen({11, 2, -10}), Near({400, 300, 10}));
    EXPECT_THAT(camera.WorldToScreen({11, 12, -10}), Near({400, 600, 10}));
    EXPECT_THAT(camera.WorldToViewport({11, 2, -20}), Near({0.875f, 0.5f, 10})); // z is to the left
    EXPECT_LT(camera.WorldToScreen({0, 2, -10}).z, 0);
    EXPECT_THAT(camera.ScreenToWorld({400, 600, 10}), Near({11, 12, -10}));
    EXPECT_THAT(camera.ViewportRay({0.5f, 0}).At(std::sqrt(2.f)), Near({2, 1, -10}));
    EXPECT_THAT(*camera.ScreenRay({400, 0}).IntersectPlane({0, 0, 0}, {0, 1, 0}), Near({3, 0, -10}));
    EXPECT_FALSE(camera.ScreenRay({400, 600}).IntersectPlane({0, 0, 0}, {0, 1, 0}));
}

TEST_F(Stage, MainCameraMustBeActive) {
    EXPECT_EQ(Camera::Main(), Ref<Camera>(camera));
    cameraObject.SetActive(false);
    EXPECT_FALSE(Camera::Main());
}

TEST_F(Stage, RayHitsTheNearestCollider) {
    auto& house = SceneObject::Make("House");
    house.position = {0, 0, 10};
    house.scale = vec3(2);
    house.angles = {0, 45, 0};
    house.Add<BoxCollider>();
    auto& hero = SceneObject::Make("Hero");
    hero.position = {0.3f, 0, 5};
    hero.layer = "Heroes";
    hero.Add<CapsuleCollider>();

    const auto all = [](const Collider&) { return true; };
    const auto cast = [&](vec3 from, vec3 direction) {
        const auto hit = CastRay({from, direction}, all);
        return hit ? hit->collider->object().name + " " + std::to_string(std::lround(hit->distance * 100)) : "nothing";
    };
    EXPECT_EQ(cast({0, 0, 0}, {0, 0, 1}), "Hero 460");        // off-centre: sqrt(0.5² - 0.3²) in front of its axis
    EXPECT_EQ(cast({0.3f, 0.75f, 0}, {0, 0, 1}), "Hero 457"); // the upper cap
    EXPECT_EQ(cast({0.3f, 1.1f, 0}, {0, 0, 1}), "nothing");
    EXPECT_EQ(cast({0.3f, 9, 5}, {0, -1, 0}), "Hero 800");
    EXPECT_EQ(cast({0.3f, 0, 5}, {0, 0, 1}), "Hero 0"); // from inside
    EXPECT_EQ(cast({0, 0.99f, 6}, {0, 0, 1}), "House 259");
    EXPECT_EQ(cast({1.4f, 0, 0}, {0, 0, 1}), "House 999"); // its corner
    EXPECT_EQ(cast({0, 0, 20}, {0, 0, 1}), "nothing");
    EXPECT_EQ(CastRay({{0, 0, 0}, {0, 0, 1}}, "Default")->collider->object().name, "House");
    hero.Destroy();
    EXPECT_EQ(cast({0, 0, 0}, {0, 0, 1}), "House 859");
}

TEST_F(Stage, BrainFollowsTheLiveVirtualCamera) {
    auto& brain = cameraObject.Add<CameraBrain>();
    brain.blendTime = 1;
    const auto addVirtualCamera = [](const char* name, vec3 at, bool active) -> SceneObject& {
        auto& object = SceneObject::Make(name);
        object.SetActive(active);
        object.position = at;
        object.Add<VirtualCamera>().lens.fieldOfView = 30;
        return object;
    };
    Frames(1);
    auto& world = addVirtualCamera("World", {0, 0, 0}, true);
    auto& island = addVirtualCamera("Island", {10, 0, 0}, false);
    Frames(10);
    EXPECT_EQ(brain.Live()->object().name, "World");
    EXPECT_FLOAT_EQ(camera.lens.fieldOfView, 30);

    // A blend that is reversed halfway does not jump.
    island.SetActive(true);
    Frames(5);
    EXPECT_THAT(cameraObject.position, Near({5, 0, 0}));
    island.SetActive(false);
    Frames(1);
    EXPECT_THAT(cameraObject.position, Near({5, 0, 0}));
    Frames(4);
    EXPECT_THAT(cameraObject.position, Near({2.5f, 0, 0}));
    Frames(4);
    EXPECT_THAT(cameraObject.position, Near({0, 0, 0}));

    // No blend if the camera is already at the target.
    cameraObject.position = island.position;
    camera.lens.fieldOfView = 30;
    island.SetActive(true);
    Frames(1);
    island.position.x = 12;
    Frames(1);
    EXPECT_THAT(cameraObject.position, Near({12, 0, 0}));

    // A higher priority wins while it is active; destroying it blends back.
    auto& exhibition = addVirtualCamera("Exhibition", {0, 50, 0}, true);
    exhibition.Get<VirtualCamera>()->priority = 99;
    exhibition.Get<VirtualCamera>()->lookAt = island;
    exhibition.Get<VirtualCamera>()->lens.referenceHeight = 540;
    island.SetActive(false);
    island.SetActive(true);
    Frames(9);
    EXPECT_THAT(cameraObject.position, Near({0, 50, 0}));
    EXPECT_THAT(cameraObject.Forward(), Near(glm::normalize(vec3(12, -50, 0))));
    exhibition.Destroy();
    Frames(5);
    EXPECT_THAT(cameraObject.position, Near({6, 25, 0}));
    EXPECT_NEAR(camera.lens.referenceHeight, 810, 1);

    // Without virtual cameras, the camera returns to its original pose.
    island.SetActive(false);
    world.SetActive(false);
    Frames(20);
    EXPECT_FALSE(brain.Live());
    EXPECT_THAT(cameraObject.position, Near({0, 0, 0}));
    EXPECT_FLOAT_EQ(camera.lens.fieldOfView, 60);
    cameraObject.position.z = 7;
    Frames(1);
    EXPECT_EQ(cameraObject.position.z, 7);
}

TEST_F(Stage, TimelineClipOverridesCameraPriorities) {
    auto& brain = cameraObject.Add<CameraBrain>();
    brain.blendTime = 0;
    auto& usual = SceneObject::Make("Usual");
    usual.Add<VirtualCamera>().priority = 99;
    auto& close = SceneObject::Make("Close");
    close.position.x = 5;
    close.Add<VirtualCamera>();
    close.SetActive(false);

    auto shot = std::make_shared<VirtualCameraClip>();
    shot->camera.name = "close-up";
    auto track = std::make_shared<Track>();
    track->clips = {{.start = 0.25, .duration = 0.25, .asset = shot}};
    auto timeline = std::make_shared<Timeline>();
    timeline->tracks = {std::make_shared<Track>(), track};
    timeline->length = 1;
    auto& player = usual.Add<TimelinePlayer>();
    player.bindings["close-up"] = close;
    for (const auto& each : timeline->tracks)
        if (each->Target() == TrackTarget::CameraBrain) player.Bind(*each, cameraObject);

    player.Play(timeline);
    std::string liveCameras;
    for (int i = 0; i < 7; ++i) {
        Frames(1);
        liveCameras += cameraObject.position.x == 5 ? "c" : "u";
    }
    EXPECT_EQ(liveCameras, "uuccuuu");
    player.Play(timeline);
    Frames(3);
    EXPECT_EQ(cameraObject.position.x, 5);
    player.Stop(); // clears the override at once
    Frames(1);
    EXPECT_EQ(cameraObject.position.x, 0);
}

/// Three particles at once and eight more within a second; each lives half a second.
static ParticleSystem& AddSparks(SceneObject& emitter) {
    auto& sparks = emitter.Add<ParticleSystem>();
    sparks.playWhenEnabled = false;
    sparks.duration = 1;
    sparks.rate = 8;
    sparks.burst = 3;
    sparks.lifetime = {0.5f, 0.5f};
    return sparks;
}

TEST_F(Stage, ParticlesDependOnlyOnTimeAndSeed) {
    auto& emitter = SceneObject::Make("Sparks");
    auto& sparks = AddSparks(emitter);
    sparks.spread = 0;
    sparks.speed = vec2(2);
    sparks.acceleration = {0, -4, 0};
    const auto heights = [&] {
        std::vector<int> all; // in thousandths
        for (const auto& particle : sparks.Particles()) all.push_back(int(std::lround(particle.position.y * 1000)));
        return all;
    };
    sparks.Seek(0.25, 7);
    EXPECT_THAT(heights(), testing::ElementsAre(375, 219, 0, 375, 375, 375));
    sparks.spread = 90;
    const auto snapshot = heights();
    sparks.Seek(0.3, 7);
    EXPECT_NE(heights(), snapshot);
    sparks.Seek(0.25, 8);
    EXPECT_NE(heights(), snapshot);
    sparks.Seek(0.25, 7);
    EXPECT_EQ(heights(), snapshot);
    Frames(3); // time does not advance after a seek
    EXPECT_EQ(heights(), snapshot);
}

TEST_F(Stage, WrittenParticlesMoveOnUntilTheSystemRestarts) {
    auto& system = SceneObject::Make("Sparks").Add<ParticleSystem>(
        [](ParticleSystem& it) { it.burst = 2, it.spread = 0, it.lifetime = vec2(5), it.acceleration = {0, 0, 2}; });
    system.Seek(1, 7);
    auto particles = system.Particles();
    particles[1].position = {10, 0, 0}, particles[1].velocity = {1, 0, 0};
    system.SetParticles(particles);
    system.Seek(2, 7);
    EXPECT_THAT(system.Particles()[0].position, Near({0, 2, 4}));
    EXPECT_THAT(system.Particles()[1].position, Near({11, 0, 1}));
    system.Seek(1, 7);
    EXPECT_THAT(system.Particles()[1].position, Near({0, 1, 1}));
}

TEST_F(Stage, VisibilityReportsEnteringAndLeavingTheView) {
    auto& bird = SceneObject::Make("Bird");
    auto& visibility = Visibility::Of(bird.Add<Billboard>());
    visibility.Listen(visibility.BecameVisible, [&] { eventLog.push_back("visible"); });
    visibility.Listen(visibility.BecameInvisible, [&] { eventLog.push_back("invisible"); });
    const std::pair<vec3, std::vector<std::string>> steps[] = {
        {{0, 0, 10}, {}}, {{8, 0, 10}, {}}, {{10, 0, 10}, {"invisible"}}, {{0, 0, -10}, {}}, {{0, 0, 10}, {"visible"}}};
    for (const auto& [position, events] : steps) {
        bird.position = position;
        Frames(1);
        EXPECT_EQ(Take(), events) << position.x << ", " << position.z;
    }
    camera.layers = {"Other"};
    Frames(1);
    EXPECT_THAT(Take(), testing::ElementsAre("invisible"));
}

TEST_F(Stage, ParticleSystemRaisesStoppedOnceForEachPlay) {
    auto& emitter = SceneObject::Make("Sparks");
    auto& sparks = AddSparks(emitter);
    auto& slow = SceneObject::Make("Smoke", emitter).Add<ParticleSystem>();
    slow.burst = 1;
    slow.lifetime = vec2(2);
    int stopped = 0;
    sparks.Listen(sparks.Stopped, [&] { ++stopped; });
    sparks.Play();
    Frames(8);
    EXPECT_EQ(sparks.Particles().size(), 4);
    Frames(5);
    EXPECT_TRUE(sparks.Particles().empty());
    EXPECT_EQ(stopped, 0);
    Frames(5);
    EXPECT_EQ(stopped, 1);
    EXPECT_FALSE(sparks.playing());
    sparks.Play();
    emitter.SetActive(false); // pauses it
    Frames(50);
    emitter.SetActive(true);
    EXPECT_EQ(sparks.Particles().size(), 4);
    sparks.Stop();
    EXPECT_EQ(stopped, 2);
    EXPECT_FALSE(slow.playing());
    emitter.Destroy();
    Frames(1);
    EXPECT_EQ(stopped, 2);
}
