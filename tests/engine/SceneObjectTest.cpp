#include "engine/assets/ComponentServices.h"
#include "engine/assets/Types.h"
#include "tests/common/ErrorMessageOf.h"
#include "tests/engine/WorldTest.h"

using namespace Engine;
using testing::ElementsAre, testing::EndsWith, testing::IsEmpty;

namespace {

using EventLog = std::vector<std::string>;

/// Logs its hook calls.
class HookRecorder : public Component {
public:
    void Construct(EventLog& eventLog) { (_eventLog = &eventLog)->push_back(name + " gets its services"); }
    std::string name;
    Ref<HookRecorder> other;
    std::function<void()> whenCreated;
    BOOST_DESCRIBE_CLASS(HookRecorder, (Component), (name, other), (), ())

private:
    void Record(const char* what) {
        if (_eventLog) _eventLog->push_back(name + " " + what);
    }
    void Created() override {
        Record("created");
        if (whenCreated) whenCreated();
    }
    void Enabled() override { Record("enabled"); }
    void Started() override { Record("started"); }
    void Updated() override { Record("updated"); }
    void LateUpdated() override { Record("late"); }
    void Disabled() override { Record("disabled"); }
    void Destroyed() override { Record("destroyed"); }
    EventLog* _eventLog = nullptr;
};

struct SceneObjectTest : WorldTest {
    Container services;
    DiContainerAdapter adapter{services};
    SceneObjectTest() {
        ComponentTypes::Add<HookRecorder>();
        services.BindInstance(eventLog);
    }
    HookRecorder& Add(SceneObject& object, const std::string& name) {
        return object.Add<HookRecorder>([&](HookRecorder& it) {
            it.name = name;
            adapter.Inject(it);
        });
    }
};

TEST_F(SceneObjectTest, HooksRunInLifecycleOrder) {
    auto& room = SceneObject::Make("Room");
    auto& lamp = SceneObject::Make("Lamp", room);
    room.SetActive(false);
    auto& recorder = Add(lamp, "W");
    EXPECT_THAT(Take(), ElementsAre("W gets its services"));

    room.SetActive(true);
    EXPECT_THAT(Take(), ElementsAre("W created", "W enabled"));
    Frames(2);
    EXPECT_THAT(Take(), ElementsAre("W started", "W updated", "W late", "W updated", "W late"));

    recorder.SetEnabled(false);
    room.SetActive(false);
    recorder.SetEnabled(true); // the room is still hidden
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("W disabled"));
    room.SetActive(true);
    lamp.SetActive(true); // nothing new
    EXPECT_THAT(Take(), ElementsAre("W enabled"));

    const Ref<HookRecorder> ref = recorder;
    room.Destroy();
    lamp.Destroy();
    EXPECT_THAT(Take(), IsEmpty());
    EXPECT_EQ(ref->name, "W"); // refs stay valid until the end of the frame
    EXPECT_FALSE(world.Find<HookRecorder>());
    EXPECT_FALSE(world.ActiveScene().Find("Lamp"));
    EXPECT_TRUE(room.parent() == nullptr && world.ActiveScene().children().empty());
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("W disabled", "W destroyed"));
    EXPECT_FALSE(ref);
    EXPECT_THROW(ref->name.clear(), AbsentError);
}

TEST_F(SceneObjectTest, CopyIsLinkedAndInjectedBeforeItsHooksRun) {
    SceneObject original("Hand");
    auto& card = original.AddChild(std::make_unique<SceneObject>("Card"));
    auto& inner = card.Add<HookRecorder>();
    auto& outer = original.Add<HookRecorder>();
    outer.name = "outer", outer.other = inner;
    inner.name = "inner", inner.other = outer;
    card.SetActive(false);
    card.position = {1, 2, 3};

    auto& copy = adapter.InstantiateTemplateForComponent<HookRecorder>(original);
    EXPECT_THAT(Take(),
                ElementsAre("outer gets its services", "inner gets its services", "outer created", "outer enabled"));
    EXPECT_EQ(copy.other->other.get(), &copy);
    EXPECT_NE(copy.other.get(), &inner);
    EXPECT_EQ(copy.other->object().position, vec3(1, 2, 3));

    services.SetAsGlobal();
    copy.name = "live"; // a live object is a template too
    auto& second = Copy(copy, copy.object());
    EXPECT_EQ(second.name, "live");
    EXPECT_EQ(second.other->other.get(), &second);
    EXPECT_TRUE(second.object().parent() == copy.object());
}

TEST_F(SceneObjectTest, CopyTakesItsServicesFromTheApp) {
    SceneObject row("Row");
    row.Add<HookRecorder>();
    EXPECT_THAT(ErrorMessageOf([&] { Copy(row); }), EndsWith("needed by HookRecorder"));
    EXPECT_THAT(Take(), IsEmpty());
    services.SetAsGlobal();
    Copy(row);
    EXPECT_THAT(Take(), ElementsAre(" gets its services", " created", " enabled"));
}

TEST_F(SceneObjectTest, ServicesCanBeComponents) {
    services.Bind<Component, HookRecorder>().FromMethod(OnNewObject<HookRecorder>("Service")).NonLazy().AsSingle();
    services.MakeNonLazy();
    auto& service = services.Get<HookRecorder>();
    EXPECT_EQ(&service, &services.Get<Component>());
    EXPECT_EQ(service.object().name, "Service");
    for (auto& scene : world.Scenes()) scene->Destroy();
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre(" gets its services", " created", " enabled", " started", " updated", " late"));
}

TEST_F(SceneObjectTest, HooksMayChangeTheHierarchy) {
    auto& parent = SceneObject::Make("Parent");
    parent.SetActive(false);
    auto& first = SceneObject::Make("First", parent);
    auto& second = SceneObject::Make("Second", parent);
    Add(first, "A").whenCreated = [&] {
        Add(SceneObject::Make("Third", parent), "C");
        first.SetLastSibling();
        throw Exception("broken");
    };
    Add(second, "B").whenCreated = [&] { second.SetActive(false); };
    Take();
    parent.SetActive(true);
    EXPECT_THAT(Take(),
                ElementsAre("A created", "C gets its services", "C created", "C enabled", "A enabled", "B created"));
    EXPECT_THAT(failures.Take(), ElementsAre("First: broken"));
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("C started", "A started", "C updated", "A updated", "C late", "A late"));
}

TEST_F(SceneObjectTest, LookupsFollowHierarchyOrder) {
    auto& a = SceneObject::Make("A");
    auto& b = SceneObject::Make("B", a);
    auto& c = SceneObject::Make("C");
    for (auto* object : {&c, &b, &a}) object->Add<HookRecorder>().name = object->name;
    c.tag = b.tag = "Player";
    const auto names = [](const auto& found) {
        EventLog names;
        for (const auto& each : found) names.push_back(each->name);
        return names;
    };
    EXPECT_THAT(names(world.FindAll<HookRecorder>()), ElementsAre("A", "B", "C"));
    EXPECT_EQ(world.FindByTag("Player")->name, "B");
    a.SetActive(false);
    EXPECT_EQ(world.Find<HookRecorder>()->name, "C");
    EXPECT_EQ(world.FindByTag("Player")->name, "B");
    c.SetFirstSibling();
    EXPECT_THAT(names(world.FindAll<HookRecorder>()), ElementsAre("C", "A", "B"));
    EXPECT_THAT(names(a.GetAllInChildren<HookRecorder>()), IsEmpty());
    EXPECT_EQ(b.GetInParents<Component>()->object().name, "B");
    EXPECT_EQ(a.Find("A/B")->name, "B");
    EXPECT_FALSE(a.Find("C"));
}

TEST_F(SceneObjectTest, ReparentingKeepsTheWorldOrLocalPose) {
    auto& a = SceneObject::Make("A");
    auto& b = SceneObject::Make("B");
    a.position = {5, 0, 0}, a.angles = {0, 90, 0}, a.scale = vec3(2);
    b.position = {5, 1, 0};
    b.SetParent(a, true);
    EXPECT_NEAR(glm::distance(b.WorldPosition(), vec3(5, 1, 0)), 0, 1e-5);
    EXPECT_NEAR(glm::distance(b.position, vec3(0, 0.5f, 0)), 0, 1e-5);
    EXPECT_NEAR(glm::distance(b.Forward(), vec3(0, 0, 1)), 0, 1e-5);
    b.SetParent({});
    EXPECT_FALSE(b.parent());
    EXPECT_NEAR(glm::distance(b.WorldPosition(), vec3(0, 0.5f, 0)), 0, 1e-5);
    EXPECT_THROW(a.SetParent(a), InvalidOperationException);
}

TEST_F(SceneObjectTest, ChildOfADestroyedParentIsDestroyed) {
    auto& a = SceneObject::Make("A");
    auto& b = SceneObject::Make("B");
    const Ref<SceneObject> ref = b;
    a.Destroy();
    b.SetParent(a);
    Frames(1);
    EXPECT_FALSE(ref);
}

} // namespace
