#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/presentation/cameras/CameraMessages.h"
#include "client/presentation/effects/ProjectileEffect.h"
#include "client/presentation/props/DropShadow.h"
#include "client/presentation/timelines/PreviewAids.h"
#include "client/presentation/timelines/TimelineChooser.h"
#include "client/presentation/triggers/AnimationMessages.h"
#include "engine/animation/animator/Animator.h"
#include "engine/assets/Content.h"
#include "engine/clocks/Timekeeper.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Light.h"
#include "tests/client/ScreensTest.h"
#include <glm/geometric.hpp>

namespace Korvane::Client {
using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty;

namespace {

MATCHER_P(IsNear, expected, "") { return glm::distance(arg, expected) < 1e-3f; }

struct ClipsTest : ScreensTest {
    int files = 0;
    std::vector<int> hits;
    ITinyMessengerService& messenger = container.Get<ITinyMessengerService>();
    const Subscription onHit =
        messenger.Subscribe<TriggerDamageOnTargetMessage>([this](auto& hit) { hits.push_back(hit.TargetIndex); });

    ClipsTest() { Copy(Content::Get().Template("resources/Timekeeper")); }
    SceneObject& Make(const std::string& json) {
        const auto path = "Object" + std::to_string(++files);
        Write(path, json);
        return Copy(Content::Get().Template(path));
    }
    /// An object with the children A at x = 0, B at x = 10, and Lamp. The first frame of its one track has run.
    SceneObject& Play(const std::string& track) {
        auto& object = Make(R"({ "TimelinePlayer": { "playWhenCreated": true, "timeline": { "length": 9, "tracks": [)" +
                            track + R"(] }, "bindings": { "Self": ".", "A": "A", "B": "B", "Lamp": "Lamp" } },
            "children": [ { "name": "A" }, { "name": "B", "position": [10, 0] },
                          { "name": "Lamp", "Light": {}, "Billboard": {} } ] })");
        Frames(1);
        return object;
    }
    /// A fighter whose attack has this one clip, with that many preview targets.
    TimelineChooser& Fighter(const std::string& clip, int targets, const std::string& locator = "[4, 0]") {
        auto& fighter = Make(R"({ "use": "bundles/bram3d/ID_Character_Visual",
            "TimelineChooser": { "_attackTimeline": { "tracks": [ { "clips": [)" +
                             clip + R"(] } ] } },
            "children": [ { "name": "TargetLocator", "position": )" +
                             locator + R"(, "MultiTargetPreview": {} } ] })");
        Frames(1);
        for (int i = 1; i < targets; ++i) fighter.GetInChildren<MultiTargetPreview>()->AddTarget();
        return *fighter.Get<TimelineChooser>();
    }
};

} // namespace

TEST_F(ClipsTest, ChooserPicksTheTimelineByIndex) {
    auto& chooser = *Make(R"({ "TimelineChooser": {
        "_attackTimeline": { "name": "attack", "length": 0.2 }, "_passiveTimeline": { "name": "passive", "length": 0.2 },
        "_abilityTimelines": [ { "name": "first", "length": 0.2 }, { "name": "second", "length": 0.2 } ],
        "_landingTimeline": { "name": "landing", "length": 0.2 } } })")
                         .Get<TimelineChooser>();
    const auto playing = [&] { return chooser.Director().playing() ? chooser.Director().timeline->name : "nothing"; };
    for (const auto& [index, name] :
         {std::pair(0, "attack"), {-1, "attack"}, {7, "attack"}, {2, "second"}, {5, "passive"}, {4, "nothing"}}) {
        bool completed = false;
        chooser.SetTargets({{}});
        chooser.Start(chooser.PlayAbilityTimeline(index, {chooser, [&] { completed = true; }}));
        EXPECT_EQ(playing(), name);
        EXPECT_EQ(completed, index == 4);
        Frames(4);
        EXPECT_TRUE(completed && chooser.AbilityTargets.empty()) << index;
    }
    chooser.PlayLandingAbility({}, true);
    EXPECT_EQ(playing(), "landing");

    chooser.Director().wrap = TimelinePlayer::Wrap::Hold;
    chooser.PlayLandingAbility({chooser, [] { ADD_FAILURE(); }}, false);
    EXPECT_THAT(failures.Take(), testing::Contains(HasSubstr("extrapolationMode is not set to None")));
}

TEST_F(ClipsTest, MultiHitCatchesUpOneHitInAFrame) {
    std::vector<std::pair<int, int>> numbers;
    const auto listener = messenger.Subscribe<TriggerMultipleDamageOnTargetMessage>(
        [&](auto& hit) { numbers.emplace_back(hit.CurrentNumber, hit.NumberOfTimes); });
    Play(R"({ "clips": [ { "duration": 2, "curves": { "currentNumber": [[0.1, 0.5], [0.1, 1.5]] },
        "asset": { "type": "TriggerMultipleDamageOnTarget", "behaviour": { "numberOfTimes": 2.9 } } } ] })");
    EXPECT_THAT(numbers, IsEmpty());
    Frames(1);
    EXPECT_EQ(numbers.size(), 1);
    Frames(3);
    EXPECT_THAT(numbers, ElementsAre(std::pair(1, 2), std::pair(2, 2)));
}

TEST_F(ClipsTest, ProjectilesReportTheirTargetsPosition) {
    const struct {
        int targets, affectTarget;
        std::vector<int> indices;
    } cases[] = {{3, -1, {0, 1, 2}}, {3, 1, {1}}, {1, -1, {-1}}, {3, 3, {}}};
    for (const auto& [targets, affectTarget, indices] : cases) {
        hits.clear();
        auto& fighter = Fighter(R"({ "duration": 1, "asset": { "type": "InstantiateProjectileAsset",
            "Template": "parts/effects/cards/Gravel", "affectTarget": )" +
                                    std::to_string(affectTarget) + "} }",
                                targets);
        fighter.Start(fighter.PlayAbilityTimeline(0));
        Frames(10);
        EXPECT_EQ(hits, indices) << targets << " targets, " << affectTarget;
        EXPECT_FALSE(fighter.object().GetInChildren<ProjectileEffect>(true)); // without a pool they are destroyed
    }
}

TEST_F(ClipsTest, ProjectileSendsDamageAtEachRiseOfItsFlag) {
    auto& stone = *Copy(Content::Get().Template("parts/effects/cards/Gravel")).Get<ProjectileEffect>();
    for (const int index : {0, 1}) {
        stone.Setup({}, stone.object(), {}, index);
        for (const bool up : {true, true, false, true}) stone.UpdateDamage(up);
    }
    EXPECT_THAT(hits, ElementsAre(0, 0, 1)); // the flag was still up when the stone was reused
}

TEST_F(ClipsTest, SweepHitsEachTargetOnceInOrder) {
    auto& fighter = Fighter(R"({ "duration": 1, "asset": { "type": "SweepByMultipleCharactersAsset" },
        "curves": { "_dealingDamage": [[0, 1]], "_moveOverTargets": [[0.1, 0], [0.5, 0.94, "Linear"], [0.6, 1], [0.8, 1], [0.9, 0]] } })",
                            3);
    fighter.Start(fighter.PlayAbilityTimeline(0));
    Frames(30);
    EXPECT_THAT(hits, ElementsAre(0, 1, 2));
}

TEST_F(ClipsTest, DashStopsShortOfTheTargetAndStaysHomeForItself) {
    for (const auto& [locator, x] : {std::pair("[4, 0]", 2.5f), {"0", 0.f}}) {
        auto& fighter =
            Fighter(R"({ "duration": 1, "asset": { "type": "MoveToOtherCharacterAsset", "DistanceToTarget": 1.5,
            "UseRotation": true, "behaviour": { "value": 1 } } })",
                    1, locator);
        fighter.Start(fighter.PlayAbilityTimeline(0));
        Frames(2);
        EXPECT_THAT(fighter.object().Find("Model")->position, IsNear(vec3(x, 0, 0)));
        EXPECT_THAT(fighter.object().Find("Model")->angles, IsNear(vec3(0)));
    }
}

TEST_F(ClipsTest, EasedTweenStartsAtItsOriginalUnlessRelativeAndEndsWithThePlayback) {
    for (const auto& [relative, x] : {std::pair("false", 6.f), {"true", 4.f}}) {
        auto& object = Play(std::string(R"({ "clips": [ { "duration": 1, "asset": { "type": "TweenLocalPositionAsset",
            "_original": [4, 0], "_target": [8, 0], "_easingFunction": "Linear", "_isRelativePosition": )") +
                            relative + "} } ] }");
        Frames(4);
        object.Get<TimelinePlayer>()->Stop();
        Frames(8);
        EXPECT_FLOAT_EQ(object.position.x, x);
    }
}

TEST_F(ClipsTest, OverlappingClipsCrossFadeAndTheMixerRunsOutsideThem) {
    const auto light = Play(R"({ "type": "PointLightControlTrack", "name": "Lamp", "clips": [
        { "start": 0.25, "duration": 0.75, "asset": { "type": "PointlightControlAsset", "behaviour": { "color": "#FF0000", "intensity": 2 } } },
        { "start": 0.5, "duration": 0.75, "asset": { "type": "PointlightControlAsset", "behaviour": { "color": "#0000FF", "intensity": 4 } } } ] })")
                           .GetInChildren<Light>();
    EXPECT_FALSE(light->enabled());
    Frames(6);
    EXPECT_TRUE(light->enabled());
    EXPECT_NEAR(light->intensity, 3, 1e-4);
    EXPECT_THAT(vec3(light->color.r, light->color.g, light->color.b), IsNear(vec3(0.5f, 0, 0.5f)));
    Frames(6);
    EXPECT_FALSE(light->enabled());
}

TEST_F(ClipsTest, MaterialPropertyChangesNameHalfwayThroughACrossFade) {
    auto& floats = Play(R"({ "type": "MaterialControlTrack", "name": "Lamp", "clips": [
        { "duration": 1, "asset": { "type": "FloatMaterialControlAsset", "behaviour": { "PropertyName": "_A", "Float": 2 } } },
        { "start": 0.5, "duration": 1, "asset": { "type": "FloatMaterialControlAsset", "behaviour": { "PropertyName": "_B", "Float": 4 } } } ] })")
                       .GetInChildren<Renderer>()
                       ->material()
                       .floats;
    Frames(5);
    EXPECT_TRUE(floats.contains("_A") && !floats.contains("_B"));
    Frames(20);
    EXPECT_EQ(floats["_B"], 4);
}

TEST_F(ClipsTest, PlacementTracksMoveTheirObject) {
    EXPECT_THAT(
        Play(
            R"({ "type": "UiControlTrack", "name": "Lamp", "clips": [ { "duration": 1, "asset": { "type": "UiControlAsset",
        "behaviour": { "PercentagePosition": [50, 50], "OffsetPosition": [10, 0] } } } ] })")
            .Find("Lamp")
            ->position,
        IsNear(vec3(970, 540, 0)));
    EXPECT_THAT(Play(R"({ "type": "PositionControlTrack", "name": "Lamp", "clips": [ { "duration": 1, "asset": {
        "type": "PositionControlAsset", "from": "A", "to": "B", "behaviour": { "progress": 0.3 } } } ] })")
                    .Find("Lamp")
                    ->position,
                IsNear(vec3(3, 0, 0)));
}

TEST_F(ClipsTest, EventFiresAtItsStartAndAtAJumpBackOverIt) {
    int shakes = 0;
    const auto listener = messenger.Subscribe<TriggerCameraShakeMessage>([&](auto&) { ++shakes; });
    auto& player =
        *Play(R"({ "type": "EventTrack", "clips": [ { "start": 0.3, "asset": { "type": "CameraShakeEvent" } },
        { "start": 1, "asset": { "type": "RestartEvent", "Director": "Self" } } ] })")
             .Get<TimelinePlayer>();
    Frames(8);
    EXPECT_EQ(shakes, 1);
    EXPECT_EQ(player.time, 0);
    Frames(1);
    EXPECT_EQ(shakes, 2);
    Frames(3);
    EXPECT_EQ(shakes, 3);
}

TEST_F(ClipsTest, PropLivesForItsClipAndGrowsWithItsEase) {
    auto& object =
        Play(R"({ "type": "SpawnPropTrack", "name": "B", "clips": [ { "start": 0.25, "duration": 1, "easeIn": 0.5,
        "asset": { "type": "SpawnPropAsset", "behaviour": { "PropOption": "Door", "Scale": 2 } } },
        { "duration": 1, "asset": { "type": "SpawnPropAsset", "behaviour": { "PropOption": "Missing" } } } ] })");
    EXPECT_TRUE(object.Find("B")->children().empty());
    Frames(4);
    EXPECT_THAT(object.Find("B/Door")->scale, IsNear(vec3(1)));
    object.Get<TimelinePlayer>()->Stop();
    EXPECT_TRUE(object.Find("B")->children().empty());
}

TEST_F(ClipsTest, ShadowShrinksAndFadesWithHeight) {
    auto& object = Make(R"({ "children": [ { "name": "Model", "position": [3, 1] },
        { "name": "Shadow", "MeshRenderer": { "mesh": "Shadow" },
          "DropShadow": { "model": "/Model", "baseSize": 4, "_scaleCurve": [[0, 0], [1, 1]], "_opacityCurve": [[0, 1]] } } ] })");
    object.GetInChildren<DropShadow>()->SetTimelineInfluence(0.5f);
    Frames(1);
    EXPECT_THAT(object.Find("Shadow")->position, IsNear(vec3(3, 0.01f, 0)));
    EXPECT_THAT(object.Find("Shadow")->scale, IsNear(vec3(2)));
    EXPECT_FLOAT_EQ(object.GetInChildren<MeshRenderer>()->mesh->colors.at(0).a, 128 / 255.f);
}

TEST_F(ClipsTest, SheepJumpsForTheHeroesOnlyWhileItIsActive) {
    auto& sheep = Copy(Content::Get().Template("parts/scenery/Sheep"), {}, false, &container);
    const auto stateAfter = [&](const char* trigger, bool active) {
        sheep.SetActive(active);
        messenger.Publish(TriggerAnimationMessage(trigger));
        sheep.SetActive(true);
        Frames(2);
        return sheep.Get<Animator>()->state();
    };
    EXPECT_EQ(stateAfter("heroesarrival", true), "Stand");
    EXPECT_EQ(stateAfter("HeroesArrival", false), "Stand");
    EXPECT_EQ(stateAfter("HeroesArrival", true), "Jump");
    EXPECT_TRUE(sheep.GetInChildren<TimelinePlayer>()->playing()); // it grazes again after having been hidden
}

struct CameraRigTest : ClipsTest {
    SceneObject& rig = Make(R"({ "Animator": { "controller": "CameraRig" }, "CameraEventReceiver": {}, "children": [
        { "name": "Real", "tag": "MainCamera", "Camera": {}, "CameraBrain": { "blendTime": 0 } },
        { "name": "Virtual", "use": "parts/combat/BattleCamera", "position": [0, 3, -9] },
        { "name": "Offset", "CameraOffset": {} }, { "name": "Target", "position": [5, 0, 1] } ] })");
    SceneObject& camera = *rig.Find("Real");
    const vec3 home{0, 3, -9};
};

TEST_F(CameraRigTest, ShakeScalesWithItsStrengthAndLeavesNoDrift) {
    const auto firstOffset = [&](float strength, float duration, const char* state) {
        messenger.Publish(TriggerCameraShakeMessage(strength, duration));
        Frames(1);
        EXPECT_EQ(rig.Get<Animator>()->state(1), state);
        const vec3 offset = camera.position - home;
        Frames(10);
        EXPECT_THAT(camera.position, IsNear(home));
        return offset;
    };
    const vec3 full = firstOffset(1, 0.5f, "Short");
    EXPECT_GT(glm::length(full), 0.1f);
    EXPECT_THAT(firstOffset(0.5f, 0.5f, "Short"), IsNear(full / 2.f));
    firstOffset(1, 0.51f, "Long");
}

TEST_F(CameraRigTest, LeansTowardsTheTargetAndReturns) {
    messenger.Publish(SetCameraFollowTargetMessage(rig.Find("Target")));
    Frames(10);
    EXPECT_THAT(camera.position, IsNear(vec3(0, 2.88f, -8.4f)));
    messenger.Publish(SetCameraFollowTargetMessage(nullptr));
    Frames(10);
    EXPECT_THAT(camera.position, IsNear(home));
}

TEST_F(CameraRigTest, WidthIsTheSameAtEveryShapeOfTheScreen) {
    std::vector<float> places;
    for (const float width : {960, 1280}) {
        SetScreenSize({width, 720});
        Frames(2);
        places.push_back(Camera::Main()->WorldToViewport({5, 0, 1}).x);
    }
    EXPECT_NEAR(places[0], places[1], 1e-4);
}

} // namespace Korvane::Client
