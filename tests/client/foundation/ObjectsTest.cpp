/*
 * Covers object pools, cloning, UI rectangles, camera projection, factories with injected
 * services, ability timings read from timelines, and plane geometry. The pool tests use a
 * component that logs when it is made, pulled and returned, so the log shows whether an object was
 * reused or newly created. The rectangle tests build small hierarchies with round sizes, so that
 * the expected coordinates can be worked out by hand. The remaining tests need no world and call
 * the functions directly.
 */
#include "client/foundation/Install.h"
#include "client/foundation/objects/CameraExtensions.h"
#include "client/foundation/objects/DiObjectFactory.h"
#include "client/foundation/objects/GameObjectPoolFactory.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/foundation/objects/SceneObjectExtensions.h"
#include "client/foundation/objects/TimelineExtensions.h"
#include "client/foundation/objects/UiRectExtensions.h"
#include "client/foundation/values/Vector2Extensions.h"
#include "engine/assets/ComponentServices.h"
#include "engine/assets/Types.h"
#include "tests/engine/WorldTest.h"

using namespace Korvane::Client;
using testing::ElementsAre;

namespace {

struct Bar : Component, IPoolable {
    std::vector<std::string>* eventLog = nullptr;
    void OnPulledFromPool() override { Note("pulled"); }
    void OnReturnedToPool() override { Note("returned"); }
    void Note(const char* text) const {
        // The log is attached by the prepare function, so an object that has not been through it
        // stays silent.
        if (eventLog) eventLog->push_back(text);
    }
    BOOST_DESCRIBE_CLASS(Bar, (Component), (), (), ())
};

struct PoolTest : WorldTest {
    // Initialised through the comma operator just for its side effect. Members are set up in the
    // order of declaration, so this line registers Bar before the objects below are made.
    const bool registered = (ComponentTypes::Add<Bar>(), true);
    Container container;
    DiContainerAdapter services{container};
    PoolContainer& idle = OnNewObject<PoolContainer>("Pools")(container);
    GameObjectPoolService pools{idle, services};
    Bar& original = SceneObject::Make("Bar").Add<Bar>();
    // Runs for each object a pool creates and not when one is reused, so "made" counts the real
    // copies.
    std::function<void(Bar&)> prepare = [this](Bar& bar) {
        bar.eventLog = &eventLog;
        bar.Note("made");
    };
};

TEST_F(PoolTest, ReusesReturnedObjects) {
    pools.AddPool(original, "Bar", 1, prepare);
    // The name is already taken, so this call changes nothing: the log shows one "made", not ten.
    pools.AddPool(original, "Bar", 9, prepare);
    EXPECT_THAT(Take(), ElementsAre("made"));
    auto& screen = SceneObject::Make("Screen");
    const auto first = pools.GetObject<Bar>("Bar", screen), second = pools.GetObject<Bar>("Bar");
    // The first request takes the object made in advance. The second finds the pool empty, so a
    // new one is made and then pulled.
    EXPECT_THAT(Take(), ElementsAre("pulled", "made", "pulled"));
    EXPECT_TRUE(first->object().IsInSubtreeOf(screen) && first->running() && second->running());

    pools.ReturnObject(*first, "Bar");
    ReturnToPool(*first); // twice is harmless
    EXPECT_THAT(Take(), ElementsAre("returned"));
    EXPECT_TRUE(first->object().IsInSubtreeOf(idle.object()) && !first->running());
    EXPECT_EQ(pools.GetObject<Bar>("Bar"), first);
    // A pool is found by its name and type together: the unnamed Bar pool does not exist, nor does
    // a Component pool called "Bar". Both give an empty result instead of an exception.
    EXPECT_FALSE(pools.GetObject<Bar>());
    EXPECT_FALSE(pools.GetObject<Component>("Bar"));
}

TEST_F(PoolTest, RemovedPoolDestroysItsObjects) {
    pools.AddPool(original, "", 2, prepare);
    const auto lent = pools.GetObject<Bar>();
    pools.RemovePool<Bar>();
    Frames(1);
    // Of the two objects made in advance, the idle one is destroyed with its pool and the lent one
    // survives.
    EXPECT_EQ(idle.object().children().size(), 1); // the one in use
    ReturnToPool(*lent);
    Frames(1);
    // With its pool gone, a returned object has nowhere to go and is destroyed, which empties the
    // reference.
    EXPECT_FALSE(lent);
}

TEST_F(PoolTest, PrivatePoolReusesItems) {
    const auto bars = GameObjectPoolFactory<Bar>(idle, services).Create(original);
    auto& bar = bars.GetItem();
    bars.ReturnItem(bar);
    EXPECT_EQ(&bars.GetItem(), &bar);
}

struct RectTest : WorldTest {
    RectTest() { RegisterFoundation(); }
};

TEST_F(RectTest, ListHasOneItemPerModel) {
    auto& screen = SceneObject::Make("Screen");
    // The copy shares the same origin item, so the empty list further down acts on an object that
    // the first list has already used.
    SelfMultiplyingList<PoolContainer> list{SceneObject::Make("Item", screen).Add<PoolContainer>()}, none = list;
    const auto show = [](PoolContainer& item, const std::string& name) { item.object().name = name; };
    list.Initialize(std::vector<std::string>{"a", "b", "c"}, show);
    std::vector<std::string> names;
    for (const auto& child : screen.children()) names.push_back(child.name);
    // Three models give three children in total: the origin serves as the first item and only two
    // clones are added.
    EXPECT_THAT(names, ElementsAre("a", "b", "c"));
    none.Initialize(std::vector<std::string>(), show);
    // With no models the origin is hidden rather than destroyed.
    EXPECT_FALSE(none._origin->object().active());
}

TEST_F(RectTest, ClonerCanLeaveOutTheOriginAndItsParent) {
    auto& screen = SceneObject::Make("Screen");
    const Ref<PoolContainer> origin = SceneObject::Make("Item", screen).Add<PoolContainer>();
    const auto clones = ComponentCloner<PoolContainer>(false).CloneMultiple(origin, 2, false);
    ASSERT_EQ(clones.size(), 2u);
    // The origin sits under the screen, so this also proves that it is not among the results.
    for (const auto& clone : clones) EXPECT_FALSE(clone->object().IsInSubtreeOf(screen));
}

TEST_F(RectTest, ClampsToItsParent) {
    auto& screen = SceneObject::Make("Screen");
    screen.size = {100, 50};
    auto& rect = SceneObject::Make("Rect", screen);
    rect.size = {20, 20};
    rect.position = {80, -5, 3};
    ClampToParent(rect);
    // Positions are measured from the parent's centre. In x the limit is 100/2 - 20/2 = 40, so 80
    // is cut to 40. In y it is 50/2 - 20/2 = 15, so -5 stays. The depth is reset to 0.
    EXPECT_EQ(rect.LocalPosition(), vec3(40, -5, 0));
}

TEST_F(RectTest, TweensOnlyTheLeftEdge) {
    auto& screen = SceneObject::Make("Screen");
    screen.size = {100, 50};
    auto& rect = SceneObject::Make("Rect", screen);
    rect.size = {20, 20};
    rect.position = {40, -5, 0};
    TweenOffsetMinX(rect, 0, 1);
    Frames(8);
    // The rectangle starts with x from 30 to 50 and y from -15 to 5. Only the left edge moves,
    // from 30 to 0, so it ends up 50 wide with its right edge still at 50.
    EXPECT_EQ(rect.OffsetMin(), vec2(0, -15));
    EXPECT_EQ(rect.OffsetMax(), vec2(50, 5));
}

TEST_F(RectTest, ProjectsAWorldPointIntoTheContainer) {
    auto& camera = SceneObject::Make("Camera").Add<Camera>();
    auto& container = SceneObject::Make("Container");
    container.size = {1000, 500};
    const vec3 ahead(0, 0, 10);
    // A point straight ahead lands at the container's centre, which is its origin. Without a
    // container the result is in pixels, half the camera's size, and keeps the depth of 10.
    EXPECT_EQ(GetUiPosition(camera, ahead, container), vec3(0));
    EXPECT_EQ(GetUiPosition(camera, ahead), vec3(camera.pixelSize() / 2.f, 10));
    // Moves the point along the line of sight to a depth of 4.
    EXPECT_EQ(GetPositionAtDepth(camera, ahead, 4), vec3(0, 0, 4));
}

TEST(DiObjectFactory, InjectsServicesAndExtraArguments) {
    struct Greeting {
        Greeting(const std::string& word, const int& times) : text(word + std::to_string(times)) {}
        std::string text;
    };
    struct GreetingFactory : DiObjectFactory<Greeting> {
        using DiObjectFactory::DiObjectFactory;
        // Only the number is passed on; the word comes from the container, which gives "Hello" +
        // "3".
        auto Create(int times) const { return CreateInternal(times); }
    };
    Container container;
    std::string word = "Hello";
    container.BindInstance(word);
    EXPECT_EQ(GreetingFactory(DiContainerAdapter(container)).Create(3)->text, "Hello3");
}

TEST(Timeline, MarkersDefineTheAbilityDuration) {
    const auto track = std::make_shared<TimelineDurationTrack>();
    const auto otherTrack = std::make_shared<Track>();
    otherTrack->clips = {{0, 2, std::make_shared<TimelineDurationAsset>()}};
    Timeline timeline;
    timeline.length = 3;
    timeline.tracks = {track, otherTrack};
    // The duration track is still empty, and the 2-second clip on the ordinary track does not
    // count, so the timeline's full length of 3 is used.
    EXPECT_EQ(GetKorvaneData(timeline).AutoCombatDuration, 3);
    const auto automatic = std::make_shared<AutoCombatDurationAsset>();
    automatic->RangedAttack = true;
    track->clips = {{0.5, 1, std::make_shared<TimelineDurationAsset>()}, {0.25, 0, automatic}};
    const auto data = GetKorvaneData(timeline);
    // The duration is where the clip ends: it starts at 0.5 and lasts 1.
    EXPECT_EQ(data.Duration, 1.5);
    EXPECT_EQ(data.AutoCombatStart, 0.25);
    EXPECT_EQ(data.AutoCombatDuration, 1.5); // one without a length takes as long as the ability
    EXPECT_TRUE(data.RangedAttack && !data.Defensive);
}

TEST(Vector2, DetectsPointsInsidePolygons) {
    const vec2 corners[] = {{0, 0}, {4, 0}, {4, 4}, {0, 4}};
    const auto isInside = [&](vec2 point) {
        return IsPointInQuad(point, corners[0], corners[1], corners[2], corners[3]);
    };
    // The last two points lie on an edge and on a corner; both count as inside.
    for (const vec2 inside : {vec2(1, 2), vec2(3, 1), vec2(4, 2), vec2(0, 0)}) EXPECT_TRUE(isInside(inside));
    for (const vec2 outside : {vec2(5, 2), vec2(-1, 4), vec2(2, 4.1)}) EXPECT_FALSE(isInside(outside));
    // The point is inside the square but above the diagonal from (0, 0) to (4, 4), which bounds
    // this triangle.
    EXPECT_FALSE(IsPointInTriangle({1, 3}, corners[0], corners[1], corners[2]));
}

// The line has no ends: (7, 3) lies beyond (4, 0), yet the distance is the perpendicular 3 and not
// the longer way to that end point.
TEST(Vector2, MeasuresTheDistanceToALine) { EXPECT_EQ(GetDistanceToLine({7, 3}, {0, 0}, {4, 0}), 3); }

} // namespace
