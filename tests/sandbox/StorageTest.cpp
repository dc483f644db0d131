#include "common/data/Files.h"
#include "gateway/clients/StoreClients.h"
#include "model/player/Auth.h"
#include "model/player/PlayerProfile.h"
#include "tests/common/MainThread.h"
#include "tests/sandbox/Session.h"
#include <random>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace Korvane::Sandbox {

class Storage : public MainThread {
protected:
    const TempFolder temp;
    const std::filesystem::path& folder = temp.path;
    const std::filesystem::path file = folder / "player";
};

TEST_F(Storage, PlayerSurvivesARestart) {
    std::optional<LocalGateway> gateway(std::in_place, GatewayOptions{.stateFile = file});
    Session session(*gateway);
    session.client.PlayerProfile().SelectName("Ada");
    const auto before = session.Send("GET player/combatants");
    const auto bearer = FromJson<json::value>(*ReadFile(file)).at("Bearer").as_string();
    EXPECT_EQ(std::filesystem::status(file).permissions(), std::filesystem::perms(0600));

    gateway.reset();
    gateway.emplace(GatewayOptions{.stateFile = file});
    Session again(*gateway);
    EXPECT_EQ(again.client.PlayerProfile().GetPlayerProfile()->Name, "Ada");
    EXPECT_EQ(again.Send("GET player/combatants"), before);
    again.http.SetAuthenticationHeader("Bearer", std::string(bearer)); // of the first session
    EXPECT_THAT(again.Send("GET player/profile"), testing::HasSubstr("Ada"));
}

TEST_F(Storage, HeroSavedWithASharedAbilityKeepsItsLevel) {
    std::optional<LocalGateway> gateway(std::in_place, GatewayOptions{.stateFile = file});
    Session(*gateway).client.PlayerProfile().SelectName("Ada");
    gateway.reset();
    auto saved = FromJson<json::value>(*ReadFile(file));
    saved.at("Combatants").at(0).at("AbilityLevels") = json::object{{AsGuid("Solid Thwack").ToString(), 2}};
    ReplaceFile(file, json::serialize(saved));

    gateway.emplace(GatewayOptions{.stateFile = file});
    const auto heroes = Session(*gateway).Send("GET player/combatants");
    EXPECT_THAT(heroes, testing::HasSubstr(AsGuid("Bram/Solid Thwack").ToString() + "\":2"));
    EXPECT_THAT(heroes, testing::HasSubstr(AsGuid("Bram/Everything Soup").ToString() + "\":1"));
}

TEST_F(Storage, PlayerHasTheExperienceOfTheLevelAlthoughItHasBecomeMore) {
    std::optional<LocalGateway> gateway(std::in_place,
                                        GatewayOptions{.stateFile = file, .player = NewPlayer().Level(9)});
    const auto before = Session(*gateway).Send("GET player/resources");
    gateway.reset();
    auto saved = FromJson<json::value>(*ReadFile(file));
    saved.at("Resources").at("collectable_player_xp").at("Amount") = 100;
    ReplaceFile(file, json::serialize(saved));

    gateway.emplace(GatewayOptions{.stateFile = file});
    EXPECT_EQ(Session(*gateway).Send("GET player/resources"), before);
}

TEST_F(Storage, SecondGatewayOnOneFileDoesNotStart) {
    LocalGateway first{{.stateFile = file}};
    EXPECT_THAT([&] { LocalGateway({.stateFile = file}); },
                testing::ThrowsMessage<FileException>(testing::HasSubstr("running already")));
    first.Stop();
    EXPECT_NO_THROW(LocalGateway({.stateFile = file}));
}

TEST_F(Storage, FileThatCannotBeOpenedIsLeftAlone) {
    create_symlink(file.filename(), file); // a loop; permissions would not stop root
    EXPECT_THAT([&] { LocalGateway({.stateFile = file}); },
                testing::ThrowsMessage<FileException>(testing::HasSubstr("Cannot read " + file.string())));
    EXPECT_TRUE(is_symlink(file));
}

TEST_F(Storage, FileOfANewerVersionIsLeftAlone) {
    const std::string newer = R"({"Version":99,"Profile":"in another format"})";
    ReplaceFile(file, newer);
    EXPECT_THAT([&] { LocalGateway({.stateFile = file}); },
                testing::ThrowsMessage<FileException>(testing::HasSubstr("A newer version")));
    EXPECT_EQ(ReadFile(file), newer);
}

TEST_F(Storage, NewPlayerBeginsWithoutTheFilesOfTheLastOne) {
    const auto client = folder / "another disk" / "client";
    const std::optional<std::string> saves[] = {"{\"Version\":1,", "null", std::nullopt};
    for (const auto& saved : saves) {
        std::filesystem::remove_all(folder);
        if (saved) ReplaceFile(file, *saved);
        ReplaceFile(client / "tutorial", "done");
        {
            const LocalGateway gateway{{.stateFile = file, .clientFolder = client}};
            EXPECT_EQ(Session(gateway).client.PlayerProfile().GetPlayerProfile()->Level, 1);
        }
        EXPECT_FALSE(exists(client));
        std::vector<std::string> kept;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
            if (entry.is_regular_file()) kept.push_back(*ReadFile(entry));
        EXPECT_THAT(kept, testing::Contains("done"));
        if (saved) EXPECT_THAT(kept, testing::Contains(*saved));
        EXPECT_THAT(log.Take(), testing::Contains(testing::HasSubstr(client.string() + "-")));

        create_directories(client);
        const LocalGateway again{{.stateFile = file, .clientFolder = client}};
        EXPECT_TRUE(exists(client));
    }
}

TEST_F(Storage, NewPlayerBeginsAlthoughTheOldFilesCannotBeRenamed) {
    const auto client = folder / std::string(250, 'c'); // no room for a date; a mounted folder fails, too
    create_directories(client);
    const LocalGateway gateway{{.stateFile = file, .clientFolder = client}};
    EXPECT_TRUE(exists(file) && exists(client));
    EXPECT_THAT(log.Take(), testing::SizeIs(1));
}

TEST_F(Storage, PlayerWhoHasOnlyRegisteredCanReturn) {
    const auto logIn = [&](const std::string& path, const json::value& request) {
        const LocalGateway gateway{{.stateFile = file, .secret = "shared"}};
        JsonClient platform(std::make_unique<HttpTransport>(gateway.PlatformAddress(), std::chrono::seconds(20)),
                            "/health");
        return platform.Post<Model::Session::LoginPlayerResponse>("session/1/sessions/" + path, request);
    };
    const auto registered = logIn("register", Registration("shared"));
    const auto restored = logIn("restore", {{"RefreshToken", registered.RefreshToken}});
    EXPECT_EQ(restored.Player.Id, registered.Player.Id);
}

TEST_F(Storage, FailedWriteRollsBackTheChange) {
    LocalGateway gateway{{.stateFile = file}};
    Session session(gateway);
    std::filesystem::remove_all(folder);
    ReplaceFile(folder, "no folder any more");
    EXPECT_THAT(session.Send("POST player/profile/name", "\"Ada\""), testing::StartsWith("507 Cannot create"));
    EXPECT_THAT(log.Take(), testing::SizeIs(1));
    EXPECT_NE(session.client.PlayerProfile().GetPlayerProfile()->Name, "Ada");
}

/// Runs a gateway in a process of its own, so that it can be killed.
class GatewayProcess {
public:
    static constexpr const char* Secret = "shared with the child";

    explicit GatewayProcess(const std::filesystem::path& file) {
        int ends[2];
        if (pipe(ends) != 0) throw std::runtime_error("no pipe");
        _id = fork();
        if (_id == 0) {
            const LocalGateway gateway{{.stateFile = file, .secret = Secret}};
            const auto address = gateway.Address();
            if (write(ends[1], address.data(), address.size()) > 0) pause();
            _exit(1);
        }
        char text[64];
        address.assign(text, std::size_t(std::max<ssize_t>(read(ends[0], text, sizeof text), 0)));
        close(ends[0]);
        close(ends[1]);
    }
    void Kill() const { kill(_id, SIGKILL); }
    ~GatewayProcess() {
        Kill();
        waitpid(_id, nullptr, 0);
    }

    std::string address;

private:
    pid_t _id;
};

TEST_F(Storage, AcknowledgedChangesSurviveAKill) {
#if __has_feature(thread_sanitizer)
    GTEST_SKIP() << "The sanitizer allows no threads after a fork.";
#endif
    std::mt19937 random(1);
    int answered = 0;
    for (int run = 0; run < 50; ++run) {
        const GatewayProcess server(file);
        JsonClient client(std::make_unique<HttpTransport>(server.address, std::chrono::seconds(20)), "/health");
        const auto login = client.Post<Model::Session::LoginPlayerResponse>("platform/session/1/sessions/register",
                                                                            Registration(GatewayProcess::Secret));
        const auto bearer = client.Post<AuthResponse>("auth", AuthRequest{login.AccessToken, AppEnv()}).Bearer;
        client.SetAuthenticationHeader("Bearer", bearer);
        const auto stored = client.Get<PlayerProfile>("player/profile").Name;
        if (answered)
            EXPECT_THAT(stored,
                        testing::AnyOf("No. " + std::to_string(answered), "No. " + std::to_string(answered + 1)));

        const auto rename = [&] {
            client.Post<PlayerProfile>("player/profile/name", "No. " + std::to_string(answered + 1));
            ++answered;
        };
        for (auto count = random() % 5; count > 0; --count) rename();
        const std::jthread killer([&, delay = random() % 10'000] {
            std::this_thread::sleep_for(std::chrono::microseconds(delay));
            server.Kill();
        });
        EXPECT_THROW(while (true) rename(), ConnectionException);
    }
    EXPECT_GT(answered, 50);
}

} // namespace Korvane::Sandbox
