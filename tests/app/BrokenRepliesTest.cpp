#include "client/foundation/screens/IUiService.h"
#include "client/platform/vantor/Dialogs.h"
#include "common/json/Json.h"
#include "engine/frame/World.h"
#include "tests/client/Game.h"
#include <set>

namespace Korvane::Client {
using namespace testing;

namespace {

/// A start by a player who has accepted the terms.
struct AcceptedStart : App {
    AcceptedStart(const TempFolder& data, const Sandbox::LocalGateway& gateway) : App(data, gateway) {
        Vantor::TosDialog::Accept("en-US");
    }

    bool ShowsAFailure() {
        const auto& ui = GetService<IUiService>();
        return ui.GetById(UiId::ConnectionError) || ui.GetById(UiId::GenericDialog) ||
               Sees("Failed to connect. Try again later...");
    }
    void WaitForTheOutcome() {
        WaitUntil("the game has started or says what is wrong",
                  [this] { return ShowsAFailure() || !GetService<IUiService>().GetById(UiId::InitialLoadingOverlay); });
    }
};

struct BrokenReplies : Installation {
    /// The paths that a first and a later start ask for.
    std::set<std::string> StartUpPaths() {
        for (int run = 0; run < 2; ++run) AcceptedStart(data, gateway).WaitForTheOutcome();
        std::set<std::string> paths;
        for (const auto& request : gateway.Requests()) paths.insert(request.substr(request.find(' ') + 1));
        return paths;
    }

    /// Starts a new installation once with the reply spoiled, and again with a sound gateway.
    void ExpectRecovery(const std::string& path, const std::function<void()>& spoil) {
        SCOPED_TRACE(path);
        const TempFolder installation;
        const auto& folder = path.ends_with("restore") ? data : installation; // only a later start restores
        spoil();
        {
            AcceptedStart spoiled(folder, gateway);
            spoiled.WaitForTheOutcome();
            spoiled.failures.Take();
        }
        gateway.Rewrite(path, nullptr);
        gateway.Fail(path, {.times = 0});
        AcceptedStart sound(folder, gateway);
        sound.WaitForTheOutcome();
        EXPECT_FALSE(sound.ShowsAFailure());
        sound.See("MainScreen");
    }

    void ExpectRecoveryFromEach(const std::function<std::string(std::string)>& rewrite) {
        const auto paths = StartUpPaths();
        EXPECT_THAT(paths, IsSupersetOf({"auth", "configs", "player/teams", "platform/session/1/sessions/restore"}));
        for (const auto& path : paths) ExpectRecovery(path, [&] { gateway.Rewrite(path, rewrite); });
    }
};

} // namespace

TEST_F(BrokenReplies, Null) {
    ExpectRecoveryFromEach([](auto) { return "null"; });
}

TEST_F(BrokenReplies, ListOfNull) {
    ExpectRecoveryFromEach([](auto) { return "[null]"; });
}

TEST_F(BrokenReplies, EmptyObject) {
    ExpectRecoveryFromEach([](auto) { return "{}"; });
}

TEST_F(BrokenReplies, FirstHalf) {
    ExpectRecoveryFromEach([](const std::string& body) { return body.substr(0, body.size() / 2); });
}

TEST_F(BrokenReplies, ServerError) {
    for (const auto& path : StartUpPaths()) ExpectRecovery(path, [&] { gateway.Fail(path, {.times = 99}); });
}

TEST_F(BrokenReplies, GameDataThatEndsTheStartIsNotKept) {
    StartUpPaths(); // from now on the platform no longer asks for a flush of the cache
    const TempFolder installation;
    gateway.Rewrite("node",
                    [](const std::string& body) { return json::serialize(json::array{json::parse(body).at(0)}); });
    {
        AcceptedStart spoiled(installation, gateway);
        spoiled.WaitForTheOutcome();
        EXPECT_TRUE(spoiled.ShowsAFailure());
        EXPECT_THAT(spoiled.failures.Take(), Contains(HasSubstr("Could not find model with id")));
    }
    gateway.Rewrite("node", nullptr);
    AcceptedStart sound(installation, gateway);
    sound.WaitForTheOutcome();
    EXPECT_FALSE(sound.ShowsAFailure());
}

TEST_F(BrokenReplies, IncompleteGameDataIsNotKept) {
    StartUpPaths();
    const auto asksForChangesOnly = [&](const TempFolder& installation) {
        bool partial = false;
        gateway.Rewrite("abilities", [&](const std::string& body) { return partial = body == "[]", body; });
        AcceptedStart(installation, gateway).WaitForTheOutcome();
        gateway.Rewrite("abilities", nullptr);
        return partial;
    };
    EXPECT_TRUE(asksForChangesOnly(data)) << "complete data is kept";
    for (const auto* path : {"abilities", "characters", "dungeons", "islands", "loottables", "resources"}) {
        const TempFolder installation;
        gateway.Rewrite(path,
                        [](const std::string& body) { return json::serialize(json::array{json::parse(body).at(0)}); });
        {
            AcceptedStart spoiled(installation, gateway);
            spoiled.WaitForTheOutcome();
            spoiled.failures.Take();
        }
        gateway.Rewrite(path, nullptr);
        EXPECT_FALSE(asksForChangesOnly(installation)) << path;
    }
}

TEST_F(BrokenReplies, AFailureOutsideARequestIsShownInADialog) {
    gateway.Rewrite("player/teams", [](const std::string& body) {
        const auto team = json::parse(body).at(0);
        return json::serialize(json::array{team, team});
    });
    AcceptedStart app(data, gateway);
    app.WaitFor("Quit");
    app.Wait(0.6);
    app.Picture("start-failure");
    bool hasQuit = false;
    const auto watching = app.world.Quit.Subscribe([&] { hasQuit = true; });
    app.Tap("Quit");
    app.Wait(0.1);
    EXPECT_TRUE(hasQuit);
    EXPECT_THAT(app.failures.Take(), ElementsAre(HasSubstr("Several teams have the id")));
}

} // namespace Korvane::Client
