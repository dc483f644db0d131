#include "client/map/camera/CameraSettings.h"
#include "client/services/islands/IslandService.h"
#include "engine/input/Pointer.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Atmosphere.h"
#include "tests/client/map/labyrinth/MapSession.h"

namespace Korvane::Client {
using Sandbox::LocalGateway, Sandbox::NewPlayer;

struct MapCameraTest : ServicesTest {};

static void ExpectToFollowTheFinger(MapSession& game, const std::string& from) {
    for (const vec2 delta : {vec2(60, 0), vec2(-60, 0), vec2(0, 40), vec2(0, -40)}) {
        const vec2 start(960, 60);
        const vec3 grabbed = game.GroundUnder(start);
        game.DragFrom(start, delta);
        EXPECT_LT(glm::distance(game.GroundUnder(start + delta), grabbed), 0.11f)
            << from << " by " << delta.x << ", " << delta.y;
        game.DragFrom(start, -delta);
    }
}

TEST_F(MapCameraTest, PansAndZoomsWithinItsLimitsByFingersAndByMouse) {
    const LocalGateway gateway;
    for (const bool byMouse : {false, true}) {
        MapSession game(data, gateway);
        if (byMouse) game.UseMouse();
        for (const auto* view : {"HomeMapButton", "TravelButton"}) {
            SCOPED_TRACE(view + std::string(byMouse ? " by mouse" : ""));
            game.TapAndWait(view);
            const vec3 start = game.CameraPosition();
            const vec2 from(1200, 300), delta(-150, -90);
            const vec3 grabbed = game.GroundUnder(from);
            game.DragFrom(from, delta);
            EXPECT_LT(glm::distance(game.GroundUnder(from + delta), grabbed), 0.11f);
            game.DragFrom(from + delta, -delta);

            game.Pinch({960, 300}, 200, 300);
            EXPECT_LT(game.CameraPosition().y, start.y * 0.9f);
            const auto& zoom = GetService<const CameraSettings>().GetCurrentIslandCameraSettings(game.Map());
            const auto zoomed = [&] { return (start.y - game.CameraPosition().y) / std::sin(glm::radians(50.f)); };
            for (int i = 0; i < 3; ++i) game.Pinch({960, 300}, 200, 800, 1);
            EXPECT_THAT(zoomed(), testing::AllOf(testing::Lt(zoom.maxZoom), testing::Gt(zoom.maxZoom * 0.8f)));
            for (int i = 0; i < 3; ++i) game.Pinch({960, 300}, 800, 200, 1);
            EXPECT_THAT(zoomed(), testing::AllOf(testing::Gt(zoom.minZoom), testing::Lt(zoom.maxZoom * 0.1f)));

            for (int i = 0; i < 4; ++i) game.DragFrom({300, 900}, {1200, 0}, 1);
            const vec3 edge = game.CameraPosition();
            game.DragFrom({300, 900}, {1200, 0}, 0.1);
            EXPECT_EQ(game.CameraPosition(), edge);
            EXPECT_LT(game.ViewportPoint("meadow").x, 0.9f);
        }
    }
}

TEST_F(MapCameraTest, ReachesEveryPlaceAndSeesTheOthersInEveryShapeOverASeaWithoutEdges) {
    const LocalGateway gateway{{.player = NewPlayer().Level(20).FinishedCampaign()}};
    MapSession game(data, gateway);
    const auto dragToMiddle = [&](const std::string& id) {
        const vec2 size = Screen::Get().size();
        for (int i = 0; i < 8 && !game.LooksAt(id); ++i)
            game.DragFrom(size / 2.f, glm::clamp(0.5f - game.ViewportPoint(id), -0.3f, 0.3f) * size, 0.1);
        const auto hit = HitTest(game.ScreenCenter(game.Object(id))).object;
        EXPECT_TRUE(hit && hit->IsInSubtreeOf(game.Object(id))) << id << " at " << size.x;
        const auto water = game.Object("Water").Get<Renderer>()->bounds();
        for (const vec2 corner : {vec2(0), size, vec2(0, size.y), vec2(size.x, 0)}) {
            const vec3 beyond = glm::abs(game.GroundUnder(corner) - water.center) - water.size / 2.f;
            EXPECT_LT(std::max(beyond.x, beyond.z), 0);
        }
    };
    game.TapAndWait("HomeMapButton");
    for (const auto& island : GetService<IIslandService>().GetCampaignIslands()) {
        dragToMiddle(island->Id);
        game.Wait(0.5);
        game.TapAndWait(island->Id);
        ASSERT_EQ(game.CurrentIsland(), island->Id);
        for (const float width : {1440, 2520, 1920}) {
            game.SetScreenSize({width, 1080});
            for (const auto& nodeId : island->MapNodeIds) {
                dragToMiddle(nodeId);
                for (const auto& other : island->MapNodeIds) { // as seen when the camera has aimed at the first
                    const vec2 distance = glm::abs(game.ViewportPoint(other) - game.ViewportPoint(nodeId));
                    EXPECT_LT(std::max(distance.x, distance.y), 0.48f)
                        << other << " from " << nodeId << " at " << width;
                }
            }
        }
        game.TapAndWait("IslandMapButton");
    }
}

TEST_F(MapCameraTest, FollowsTheFingerFromEveryIsland) {
    const LocalGateway gateway{{.player = NewPlayer().Level(20).Finished("pillow_12")}};
    MapSession game(data, gateway);
    for (const auto& island : GetService<IIslandService>().GetCampaignIslands()) {
        game.Map().SetExhibitionIslandId(island->Id);
        game.TapAndWait("HomeMapButton");
        ExpectToFollowTheFinger(game, island->Id);
        game.TapAndWait("MapHomeButton");
    }
}

TEST_F(MapCameraTest, AimsAtThePlacePlayedLastAndFollowsTheFingerFromThere) {
    const LocalGateway gateway{{.player = NewPlayer().Level(20).Finished("pillow_12")}};
    MapSession game(data, gateway);
    for (const auto& island : GetService<IIslandService>().GetCampaignIslands()) {
        for (const auto& played : {island->MapNodeIds.front(), island->MapNodeIds.back()}) {
            game.Map().SetCurrentIslandId(island->Id);
            game.ReturnFromBattle(played, false);
            game.Wait(game.Arrival);
            ASSERT_TRUE(game.IsAimedAt(played)) << played;
            ExpectToFollowTheFinger(game, played);
        }
    }
}

TEST_F(MapCameraTest, GlidesToTheIslandThatThePlayerEnters) {
    const LocalGateway gateway;
    MapSession game(data, gateway);
    game.TapAndWait("HomeMapButton");
    const float start = game.CameraPosition().y;
    game.Tap("TravelButton");
    game.Wait(0.5);
    const float halfway = game.CameraPosition().y;
    game.Wait(1);
    EXPECT_LT(halfway, start);
    EXPECT_GT(halfway, game.CameraPosition().y);
}

TEST_F(MapCameraTest, DragIsNoTapAndNothingMovesAtHomeOrUnderADialog) {
    const LocalGateway gateway{{.player = NewPlayer().Level(20).Finished("meadow_02")}};
    MapSession game(data, gateway);
    const auto expectNoMovement = [&] {
        const vec3 before = game.CameraPosition();
        game.DragFrom({600, 60}, {200, 0}, 1);
        game.Pinch({800, 60}, 200, 400);
        EXPECT_EQ(game.CameraPosition(), before);
    };
    /// The finger rests before it lifts, so the camera is no longer moving then.
    const auto dragAndRest = [&](const char* what) {
        const vec2 from = game.TapPoint(what), to = from + vec2(-60, 0);
        game.Touch(Touch::Phase::Began, from);
        for (int i = 1; i <= 6; ++i) game.Touch(Touch::Phase::Moved, Lerp(from, to, i / 6.f));
        game.Wait(0.3);
        game.Touch(Touch::Phase::Ended, to);
        EXPECT_NEAR(game.TapPoint(what).x, to.x, 1);
    };
    const vec3 mapRig = game.Object("Sea/Rig").position;
    expectNoMovement();
    EXPECT_EQ(game.Object("Sea/Rig").position, mapRig);

    game.TapAndWait("HomeMapButton");
    dragAndRest("TravelButton");
    EXPECT_EQ(game.CurrentIsland(), "");
    game.TapAndWait("TravelButton");
    dragAndRest("meadow_02");
    EXPECT_EQ(game.Topmost(), UiId::MainScreen);

    game.TapAndWait("meadow_02");
    expectNoMovement();
    EXPECT_EQ(game.Topmost(), UiId::DungeonInfoDialog);
}

TEST_F(MapCameraTest, RestingFingerIsNoTapAfterAPinchAndBlocksNoneOtherwise) {
    const LocalGateway gateway{{.player = NewPlayer().Level(20).Finished("meadow_02")}};
    MapSession game(data, gateway);
    game.TapAndWait("HomeMapButton");
    game.TapAndWait("TravelButton");
    const vec2 place = game.TapPoint("meadow_02"), beside = place + vec2(0, -200);
    for (const bool restsLonger : {false, true}) {
        game.Touch(Touch::Phase::Began, place, 1);
        game.Touch(Touch::Phase::Began, beside, 2);
        for (const float way : {100, 0}) game.Touch(Touch::Phase::Moved, beside - vec2(0, way), 2);
        for (const int finger : {1 + restsLonger, 2 - restsLonger})
            game.Touch(Touch::Phase::Ended, finger == 1 ? place : beside, finger);
        game.Wait(0.7);
        EXPECT_EQ(game.Topmost(), UiId::MainScreen) << restsLonger;
    }
    const vec2 thumb(20, 500); // holds the tablet, and is never quite still
    game.Touch(Touch::Phase::Began, thumb, 1);
    game.Touch(Touch::Phase::Began, place, 2);
    game.Touch(Touch::Phase::Moved, thumb + vec2(0, 5), 1);
    game.Touch(Touch::Phase::Ended, place, 2);
    game.Wait(0.7);
    EXPECT_EQ(game.Topmost(), UiId::DungeonInfoDialog);
}

TEST_F(MapCameraTest, LoadsIslandsAsTheyComeIntoViewAndFadesTheFog) {
    const LocalGateway gateway;
    MapSession game(data, gateway);
    const auto& settings = GetService<const CameraSettings>();
    const auto isLoaded = [&](const char* id) { return game.Map().TryGetLoadedIslandContent(id) != nullptr; };
    game.SetScreenSize({1440, 1080});
    EXPECT_EQ(Atmosphere::Get().fogStart, settings.ExhibitionModeFog.start);
    EXPECT_FALSE(isLoaded("toast"));

    game.Tap("HomeMapButton");
    game.Wait(0.5);
    EXPECT_THAT(Atmosphere::Get().fogStart, testing::AllOf(testing::Gt(settings.ExhibitionModeFog.start),
                                                           testing::Lt(settings.WorldModeFog.start)));
    game.Wait(1);
    EXPECT_EQ(Atmosphere::Get().fogStart, settings.WorldModeFog.start);
    EXPECT_TRUE(isLoaded("toast"));
    EXPECT_FALSE(isLoaded("pillow"));

    game.SetScreenSize({2520, 1080});
    game.Wait(0.3);
    EXPECT_TRUE(isLoaded("pillow"));
}

} // namespace Korvane::Client
