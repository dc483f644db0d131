/*
 * Checks the dependency-injection Container: how bindings are resolved, how long created objects
 * live, and what the errors say. Small structs act as services and consumers, and their
 * constructor parameters are what the container has to supply. Tests bind first and then resolve,
 * on the fixture's container, which gtest creates anew for each test, or on a scoped one where
 * destruction is observed. Distinct numbers in the objects show which one was delivered.
 */
#include "common/container/ServiceLocator.h"
#include <future>
#include <gmock/gmock.h>
#include <thread>

using namespace Common;
using testing::ElementsAre;

namespace {

struct IClock {
    virtual ~IClock() = default;
    virtual int Now() const = 0;
};
struct IStartable {
    virtual ~IStartable() = default;
    int started = 0;
};
// IClock is the second base, so its part lies at a different address than the whole object, and
// resolving by interface has to adjust the pointer.
struct GameClock : IStartable, IClock {
    int Now() const override { return 5; }
};
struct Settings {
    int volume = 3;
};
struct Presenter {
    Presenter(IClock& clock, const Settings& settings, Container& container)
        : clock(clock), settings(settings), container(container) {}
    IClock& clock;
    const Settings& settings;
    Container& container;
};
struct Tile {
    Tile(std::shared_ptr<Presenter> presenter, std::shared_ptr<const Settings> product, std::string title,
         std::function<int()> clicked)
        : presenter(std::move(presenter)), product(std::move(product)), title(std::move(title)),
          clicked(std::move(clicked)) {}
    std::shared_ptr<Presenter> presenter;
    std::shared_ptr<const Settings> product;
    std::string title;
    std::function<int()> clicked;
};

struct ContainerTest : testing::Test {
    Container container;
};

} // namespace

TEST_F(ContainerTest, InjectsConstructorParameters) {
    // Presenter is bound before the things it needs: they are looked up when it is created, not at
    // Bind.
    container.Bind<Presenter>().AsTransient();
    container.Bind<GameClock, IClock, IStartable>().AsSingle();
    // The 4 differs from the default of 3, so the check on volume shows that the factory was used.
    container.Bind<const Settings>().FromMethod([] { return std::make_shared<const Settings>(4); }).AsSingle();

    const auto first = container.GetNew<Presenter>(), second = container.GetNew<Presenter>();
    EXPECT_NE(first, second);
    EXPECT_EQ(&first->container, &container);
    EXPECT_EQ(first->settings.volume, 4);
    auto& clock = container.Get<GameClock>();
    EXPECT_EQ(&first->clock, &clock);
    EXPECT_EQ(&second->clock, &clock);
    EXPECT_EQ(&container.Get<IStartable>(), &clock);
}

TEST_F(ContainerTest, MakePassesExtraArguments) {
    container.Bind<IClock>().To<GameClock>().AsSingle();
    container.Bind<Settings>().AsSingle();
    container.Bind<Presenter>().AsTransient();
    const auto product = std::make_shared<const Settings>(9);
    // Extra arguments are matched by type, not position: the title is passed first although the
    // constructor takes it third. The presenter is not passed and comes from the container.
    const auto tile = container.Make<Tile>(std::string("Sword"), product, std::function<int()>([] { return 7; }));
    EXPECT_EQ(tile->product, product);
    EXPECT_EQ(tile->title, "Sword");
    EXPECT_EQ(tile->clicked(), 7);
    EXPECT_EQ(&tile->presenter->settings, &container.Get<Settings>());
    EXPECT_EQ(&tile->presenter->container, &container);
    // Nothing is bound for the title or the callback, so leaving them out fails.
    EXPECT_THROW(container.Make<Tile>(product), BindingError);
}

namespace {
struct ILimit {
    virtual ~ILimit() = default;
    virtual int Left() const = 0;
};
template <int left> struct Limit : ILimit {
    int Left() const override { return left; }
};
// Needs at least two limits, since at(1) throws on a shorter list.
struct LowestLimit : ILimit {
    explicit LowestLimit(std::vector<std::shared_ptr<ILimit>> all) : all(std::move(all)) {}
    int Left() const override { return std::min(all.at(0)->Left(), all.at(1)->Left()); }
    std::vector<std::shared_ptr<ILimit>> all;
};
} // namespace

// Restricted bindings stay out of sight of other consumers: the direct Get finds LowestLimit alone
// and is not ambiguous, while LowestLimit receives 4 and 2 and returns 2.
TEST_F(ContainerTest, BindingCanBeRestrictedToOneConsumer) {
    container.Bind<ILimit>().To<Limit<4>>().OnlyFor<LowestLimit>().AsSingle();
    container.Bind<ILimit>().To<Limit<2>>().OnlyFor<LowestLimit>().AsTransient();
    container.Bind<ILimit>().To<LowestLimit>().AsSingle();
    EXPECT_EQ(container.Get<ILimit>().Left(), 2);
    EXPECT_THAT(container.GetAll<ILimit>(), testing::SizeIs(1));
    EXPECT_THAT(container.GetAll<IClock>(), ElementsAre());
}

TEST_F(ContainerTest, SingletonsLiveFromFirstUseToReverseOrderDestruction) {
    // Static because the local classes below cannot use the function's automatic variables;
    // cleared in case the test runs repeatedly in one process.
    static std::vector<std::string> steps;
    steps.clear();
    struct Bank {
        Bank() { steps.push_back("bank opens"); }
        ~Bank() { steps.push_back("bank closes"); }
    };
    struct Shop {
        explicit Shop(Bank&) { steps.push_back("shop opens"); }
        ~Shop() { steps.push_back("shop closes"); }
    };
    {
        Container scoped;
        scoped.Bind<Shop>().NonLazy().AsSingle();
        scoped.Bind<Bank>().AsSingle();
        EXPECT_THAT(steps, ElementsAre());
        scoped.MakeNonLazy();
        // Declared after the container, so the threads are joined before it is destroyed. Their
        // sixteen lookups must add no step.
        std::vector<std::jthread> threads;
        for (int i = 0; i < 8; ++i) threads.emplace_back([&] { scoped.Get<Shop>(), scoped.Get<Bank>(); });
    }
    EXPECT_THAT(steps, ElementsAre("bank opens", "shop opens", "shop closes", "bank closes"));
}

namespace {
// Writing struct Egg in the parameter declares it in the enclosing namespace, which lets the two
// types need each other and form a cycle.
struct Chicken {
    explicit Chicken(struct Egg&) {}
};
struct Egg {
    explicit Egg(Chicken&) {}
};
struct Farm {
    explicit Farm(Egg&) {}
};
struct Office {
    explicit Office(std::shared_ptr<Presenter>) {}
};
} // namespace

TEST_F(ContainerTest, ErrorsListTheDependencyChain) {
    container.Bind<Egg>().AsSingle();
    container.Bind<Chicken>().AsSingle();
    container.Bind<Presenter>().AsTransient();
    container.Bind<ILimit>().To<Limit<1>>().AsSingle();
    container.Bind<ILimit>().To<Limit<2>>().AsSingle();
    container.Bind<Settings>().FromMethod([] { return std::shared_ptr<Settings>(); }).AsSingle();
    // GameClock is bound only as itself, so IClock stays unbound for the Office case. The
    // factory's exception must come back as a BindingError that carries its text.
    container.Bind<GameClock>().FromMethod([]() -> GameClock { throw FormatException("line 3: odd"); }).AsSingle();
    container.Bind<Office>().FromMethod([](Container& c) { return Office(c.GetNew<Presenter>()); }).AsSingle();

    // Chains read from the failing type outwards. Get<Presenter> and GetNew<Egg> must report the
    // wrong lifetime although creating either would fail too, so that check has to come first.
    const std::pair<std::function<void()>, const char*> cases[] = {
        {[&] { container.Make<Farm>(); }, "Egg depends on itself, needed by Chicken, needed by Egg, needed by Farm"},
        {[&] { container.Get<Office>(); }, "nothing is bound to IClock, needed by Presenter, needed by Office"},
        {[&] { container.Get<Presenter>(); }, "Presenter is transient: take a std::shared_ptr"},
        {[&] { container.GetNew<Egg>(); }, "Egg is a singleton: take a reference"},
        {[&] { container.Get<ILimit>(); }, "ILimit is bound more than once: take a std::vector"},
        {[&] { container.Get<Settings>(); }, "Settings cannot be created: its factory returned null"},
        {[&] { container.Get<GameClock>(); }, "GameClock cannot be created: line 3: odd"},
    };
    for (const auto& [resolve, text] : cases) try {
            resolve();
            ADD_FAILURE() << text;
        } catch (const BindingError& error) {
            EXPECT_STREQ(error.what(), text);
        }
}

namespace {
struct View {
    void Construct(IClock& clock) { constructed.push_back(clock.Now()); }
    std::vector<int> constructed;
    BOOST_DESCRIBE_CLASS(View, (), (), (), ())
};
// Has no Construct of its own and inherits View's, which must still run only once.
struct Dialog : View {
    BOOST_DESCRIBE_CLASS(Dialog, (View), (), (), ())
};
struct ShopDialog : Dialog, ILimit {
    void Construct(const Settings& settings, std::shared_ptr<Presenter> presenter) {
        constructed.push_back(settings.volume + presenter->clock.Now());
    }
    int Left() const override { return 0; }
    BOOST_DESCRIBE_CLASS(ShopDialog, (Dialog, ILimit), (), (), ())
};
} // namespace

TEST_F(ContainerTest, InjectCallsConstructOfEveryBase) {
    container.Bind<IClock>().To<GameClock>().AsSingle();
    container.Bind<Settings>().AsSingle();
    container.Bind<Presenter>().AsTransient();
    ShopDialog dialog;
    container.Inject(dialog);
    // View's Construct runs first and adds 5; ShopDialog's then adds 3 + 5 = 8.
    EXPECT_THAT(dialog.constructed, ElementsAre(5, 8));
}

TEST_F(ContainerTest, ServiceLocatorUsesTheGlobalContainer) {
    // Has to come before SetAsGlobal: without a global container Find throws, with one it returns
    // null for an unbound type.
    EXPECT_THROW(ServiceLocator<Settings>::Find(), InvalidOperationException);
    container.Bind<Settings>().AsSingle();
    container.SetAsGlobal();
    EXPECT_EQ(&ServiceLocator<Settings>::Service(), &container.Get<Settings>());
    EXPECT_EQ(&ServiceLocator<Container>::Service(), &container);
    EXPECT_EQ(ServiceLocator<IClock>::Find(), nullptr);
}

TEST_F(ContainerTest, ExistingSingletonIsAtHandWhileAnotherThreadCreatesOne) {
    container.Bind<Settings>().AsSingle();
    // Creates the singleton up front, so the reader thread only has to fetch it.
    container.Get<Settings>();
    // Lives outside the factory: a jthread local to it would join there, and a blocked reader
    // would hang the test. Here the wait gives up after 10 seconds, the factory returns and the
    // reader can finish.
    std::jthread reader;
    container.Bind<GameClock>()
        .FromMethod([&](Container& c) {
            std::promise<void> hasRead;
            const auto done = hasRead.get_future();
            // The promise moves into the thread because the reader may outlive the factory's
            // frame; the future has to be taken before the move.
            reader =
                std::jthread([&c, hasRead = std::move(hasRead)] mutable { c.Get<Settings>(), hasRead.set_value(); });
            EXPECT_EQ(done.wait_for(std::chrono::seconds(10)), std::future_status::ready);
            return std::make_shared<GameClock>();
        })
        .AsSingle();
    container.Get<GameClock>();
}
