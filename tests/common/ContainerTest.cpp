#include "common/container/Container.h"
#include <gtest/gtest.h>

using namespace Common;

namespace {
struct IClock {
    virtual ~IClock() = default;
    virtual int Now() const = 0;
};
struct GameClock : IClock {
    int Now() const override { return 5; }
};
struct Presenter {
    explicit Presenter(IClock& clock) : clock(clock) {}
    IClock& clock;
};
struct View {
    View(const IClock& c, std::shared_ptr<Presenter> p, const std::shared_ptr<Presenter>& q, std::string text,
         std::function<int()> f, std::vector<std::shared_ptr<IClock>> all, const std::vector<int>& n, double d)
        : n(c.Now() + p->clock.Now() + q->clock.Now() + text.size() + f() + all.size() + n.size() + int(d)) {}
    std::size_t n;
};
} // namespace
TEST(Container, X) {
    Container c;
    c.Bind<IClock>().To<GameClock>().AsSingle();
    c.Bind<Presenter>().AsTransient();
    auto v = c.Make<View>(std::string("abc"), std::function<int()>([] { return 1; }), std::vector<int>{1, 2}, 7.5);
    EXPECT_EQ(v->n, 5 + 5 + 5 + 3 + 1 + 1 + 2 + 7u);
}
