#include "client/combat/directors/CombatDirectorController.h"
#include "common/tasks/Waits.h"
#include "tests/engine/WorldTest.h"

namespace Korvane::Client {
using namespace testing;
using Engine::WorldTest;

struct DirectorsTest : WorldTest {
    struct Factory : CombatDirectorFactoryBase {};

    /// Logs its calls and runs for `frames` frames; throws if `frames` is negative.
    struct Director : ICombatDirector {
        Director(std::vector<std::string>& eventLog, std::string name, int frames = 0)
            : eventLog(eventLog), name(std::move(name)), frames(frames) {}
        Task<> ExecuteAsync() override {
            eventLog.push_back(name);
            for (int i = 0; i < frames; ++i) co_await NextFrame();
            if (frames < 0) throw Exception(name + " failed");
            if (after) after();
        }
        void Terminate() override { eventLog.push_back("end of " + name); }
        std::vector<std::string>& eventLog;
        const std::string name;
        const int frames;
        std::function<void()> after;
    };

    const std::shared_ptr<Factory> factory = std::make_shared<Factory>();
    CombatDirectorController directors{{factory}};

    std::shared_ptr<Director> Create(const std::string& name, int frames = 0) {
        const auto director = std::make_shared<Director>(eventLog, name, frames);
        factory->DirectorCreated(director);
        return director;
    }
};

TEST_F(DirectorsTest, RunInOrderEvenIfOneThrows) {
    Create("wave", 2)->after = [&] { Create("turn"); };
    Create("strike", -1);
    const auto first = directors.ExecuteAsync(), second = directors.ExecuteAsync();
    EXPECT_THAT(eventLog, ElementsAre("wave"));
    for (int i = 0; i < 8; ++i) world.Frame(0.1);
    EXPECT_TRUE(first.done() && second.done());
    EXPECT_THAT(eventLog, ElementsAre("wave", "end of wave", "strike", "end of strike", "turn", "end of turn"));
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("strike failed")));
}

TEST_F(DirectorsTest, TerminateCancelsAllDirectors) {
    Create("wave", 2)->after = [&] { eventLog.push_back("too late"); };
    Create("turn");
    directors.ExecuteAsync();
    directors.Terminate();
    Create("strike");
    for (int i = 0; i < 4; ++i) world.Frame(0.1);
    EXPECT_THAT(eventLog, ElementsAre("wave", "end of wave", "end of turn"));
}

} // namespace Korvane::Client
