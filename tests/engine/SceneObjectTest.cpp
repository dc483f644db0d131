#include "engine/assets/ComponentServices.h"
#include "engine/assets/Types.h"
#include "tests/engine/WorldTest.h"

using namespace Engine;
using testing::ElementsAre, testing::IsEmpty;

namespace {

using Diary = std::vector<std::string>;

/// Writes down what happens to it.
class Witness : public Component {
public:
    void Construct(Diary& diary) { (_diary = &diary)->push_back(name + " gets its services"); }
    std::string name;
    Ref<Witness> other;
    std::function<void()> whenCreated;
    BOOST_DESCRIBE_CLASS(Witness, (Component), (name, other), (), ())

private:
    void Note(const char* what) {
        if (_diary) _diary->push_back(name + " " + what);
    }
    void Created() override {
        Note("created");
        if (whenCreated) whenCreated();
    }
    void Enabled() override { Note("enabled"); }
    void Started() override { Note("started"); }
    void Updated() override { Note("updated"); }
    void LateUpdated() override { Note("late"); }
    void Disabled() override { Note("disabled"); }
    void Destroyed() override { Note("destroyed"); }
    Diary* _diary = nullptr;
};

struct SceneObjectTest : WorldTest {
    Container services;
    DiContainerAdapter adapter{services};
    SceneObjectTest() {
        ComponentTypes::Add<Witness>();
        services.Use(diary);
    }
    Witness& Add(SceneObject& object, const std::string& name) {
        return object.Add<Witness>([&](Witness& it) {
            it.name = name;
            adapter.Inject(it);
        });
    }
};

TEST_F(SceneObjectTest, HooksFollowTheLifeOfTheObject) {
    auto& room = SceneObject::Make("Room");
    auto& lamp = SceneObject::Make("Lamp", room);
    room.SetActive(false);
    auto& witness = Add(lamp, "W");
    EXPECT_THAT(Take(), ElementsAre("W gets its services"));

    room.SetActive(true);
    EXPECT_THAT(Take(), ElementsAre("W created", "W enabled"));
    Frames(2);
    EXPECT_THAT(Take(), ElementsAre("W started", "W updated", "W late", "W updated", "W late"));

    witness.SetEnabled(false);
    room.SetActive(false);
    witness.SetEnabled(true); // the room is still hidden
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("W disabled"));
    room.SetActive(true);
    lamp.SetActive(true); // nothing new
    EXPECT_THAT(Take(), ElementsAre("W enabled"));

    const Ref<Witness> ref = witness;
    room.Destroy();
    lamp.Destroy();
    EXPECT_THAT(Take(), IsEmpty());
    EXPECT_EQ(ref->name, "W"); // who asked may still read it
    EXPECT_FALSE(world.Find<Witness>());
    EXPECT_FALSE(world.ActiveScene().Find("Lamp"));
    EXPECT_TRUE(room.parent() == nullptr && world.ActiveScene().children().empty());
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("W disabled", "W destroyed"));
    EXPECT_FALSE(ref);
    EXPECT_THROW(ref->name.clear(), AbsentError);
}

TEST_F(SceneObjectTest, CopiesAreWholeAndInjectedBeforeTheyLive) {
    SceneObject original("Hand");
    auto& card = original.Adopt(std::make_unique<SceneObject>("Card"));
    auto& inner = card.Add<Witness>();
    auto& outer = original.Add<Witness>();
    outer.name = "outer", outer.other = inner;
    inner.name = "inner", inner.other = outer;
    card.SetActive(false);
    card.position = {1, 2, 3};

    auto& copy = adapter.InstantiateTemplateForComponent<Witness>(original);
    EXPECT_THAT(Take(),
                ElementsAre("outer gets its services", "inner gets its services", "outer created", "outer enabled"));
    EXPECT_EQ(copy.other->other.get(), &copy);
    EXPECT_NE(copy.other.get(), &inner);
    EXPECT_EQ(copy.other->object().position, vec3(1, 2, 3));

    copy.name = "live"; // a live object is a template too
    auto& second = Copy(copy, copy.object());
    EXPECT_EQ(second.name, "live");
    EXPECT_EQ(second.other->other.get(), &second);
    EXPECT_TRUE(second.object().parent() == copy.object());
}

TEST_F(SceneObjectTest, ServicesCanBeComponents) {
    services.Bind<Component, Witness>().FromMethod(OnNewObject<Witness>("Service")).NonLazy().AsSingle();
    services.MakeNonLazy();
    auto& service = services.Get<Witness>();
    EXPECT_EQ(&service, &services.Get<Component>());
    EXPECT_EQ(service.object().name, "Service");
    for (auto& scene : world.Scenes()) scene->Destroy();
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre(" gets its services", " created", " enabled", " started", " updated", " late"));
}

TEST_F(SceneObjectTest, HooksMayChangeEverythingAroundThem) {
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

TEST_F(SceneObjectTest, LooksUpInOrder) {
    auto& a = SceneObject::Make("A");
    auto& b = SceneObject::Make("B", a);
    auto& c = SceneObject::Make("C");
    for (auto* object : {&c, &b, &a}) object->Add<Witness>().name = object->name;
    c.tag = b.tag = "Player";
    const auto names = [](const auto& found) {
        Diary names;
        for (const auto& each : found) names.push_back(each->name);
        return names;
    };
    EXPECT_THAT(names(world.FindAll<Witness>()), ElementsAre("A", "B", "C"));
    EXPECT_EQ(world.FindByTag("Player")->name, "B");
    a.SetActive(false);
    EXPECT_EQ(world.Find<Witness>()->name, "C");
    EXPECT_EQ(world.FindByTag("Player")->name, "B");
    c.SetFirstSibling();
    EXPECT_THAT(names(world.FindAll<Witness>()), ElementsAre("C", "A", "B"));
    EXPECT_THAT(names(a.GetAllBelow<Witness>()), IsEmpty());
    EXPECT_EQ(b.GetAbove<Component>()->object().name, "B");
    EXPECT_EQ(a.Find("A/B")->name, "B");
    EXPECT_FALSE(a.Find("C"));
}

TEST_F(SceneObjectTest, MovesBetweenParents) {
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

    // What joins a destroyed parent goes with it.
    const Ref<SceneObject> ref = b;
    a.Destroy();
    b.SetParent(a);
    Frames(1);
    EXPECT_FALSE(ref);
}

} // namespace
