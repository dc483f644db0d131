#include "app/ClientFolder.h"
#include "app/Play.h"
#include "client/foundation/time/IDateTimeService.h"
#include "client/start/Bootstrapper.h"
#include "common/container/ServiceLocator.h"
#include "common/http/HttpTransport.h"
#include "common/tasks/Clock.h"
#include "engine/frame/World.h"
#include "engine/render/Screen.h"
#include "sandbox/LocalGateway.h"
#include "tests/common/TempFolder.h"
#include <algorithm>
#include <atomic>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <gmock/gmock.h>

using testing::HasSubstr;
namespace fs = std::filesystem;

namespace {

/// The real program, without a display and started from a folder that has nothing to do with it.
class Program {
public:
    static fs::path Built() { return fs::read_symlink("/proc/self/exe").parent_path() / "korvane"; }

    explicit Program(const fs::path& home, const fs::path& executable = Built(), const std::string& dataHome = "$PWD") {
        // What a sanitizer says of the libraries' leaks would be among the lines.
        const auto command = "cd '" + home.string() +
                             "' && echo $$ && ASAN_OPTIONS=detect_leaks=0 XDG_DATA_HOME=" + dataHome +
                             " exec timeout 120 '" + executable.string() + "' --headless 2>&1";
        _output = popen(command.c_str(), "r");
        _id = std::stoi(ReadLine());
    }
    ~Program() {
        kill(_id, SIGTERM);
        pclose(_output);
    }
    Program(const Program&) = delete;

    /// Empty once the program has ended.
    std::string ReadLine() const {
        char line[1000];
        return std::fgets(line, sizeof line, _output) ? line : "";
    }

private:
    std::FILE* _output;
    pid_t _id;
};

/// The program in a folder of its own, with other settings.
struct ProgramWith {
    explicit ProgramWith(const std::string& settings) {
        copy_file(Program::Built(), executable);
        fs::copy("content", folder.path / "content", fs::copy_options::recursive);
        Set(settings);
    }
    void Set(const std::string& settings) const {
        std::ofstream(folder.path / "content/resources/Settings/VantorSettings.json")
            << R"({ "type": "VantorSettings", "PublisherName": "Dunmar", "ProductName": "Korvane", )"
            << R"("BillingProvider": "Simulator", )" << settings << " }";
    }
    const TempFolder folder;
    const fs::path executable = folder.path / "korvane";
};

std::string SettingsFor(const Korvane::Sandbox::LocalGateway& server) {
    return R"("Secret": "shared", "ServerAddress": ")" + server.Address() + R"(", "IdentityServerAddress": ")" +
           server.PlatformAddress() + "\"";
}

} // namespace

TEST(Program, StartsFromAnyFolderButOnlyOnce) {
    const Korvane::Sandbox::LocalGateway server({.secret = "shared"});
    const ProgramWith onServer(SettingsFor(server));
    for (const auto& executable : {Program::Built(), onServer.executable}) {
        const TempFolder home;
        const Program first(home.path, executable);
        ASSERT_THAT(first.ReadLine(), HasSubstr("The game has started."));
        EXPECT_EQ(status(home.path / "korvane").permissions(), fs::perms::owner_all);

        const Program second(home.path, executable);
        EXPECT_THAT(second.ReadLine(), HasSubstr("The game is running already"));
        EXPECT_EQ(second.ReadLine(), "");
    }
}

TEST(Program, SaysWhereItsContentIsMissing) {
    const TempFolder home;
    const auto folder = home.path / "some" / "where";
    create_directories(folder);
    copy_file(Program::Built(), folder / "korvane");
    const auto firstLine = [&] { return Program(home.path, folder / "korvane").ReadLine(); };
    EXPECT_THAT(firstLine(), HasSubstr("The folder \"content\" is missing. It belongs in " + folder.string()));
    create_directory(folder / "content");
    EXPECT_THAT(firstLine(), HasSubstr("content/resources/Settings/VantorSettings.json is missing."));
}

TEST(Program, NeedsTheBundlesOfItsDataUnlessTheyComeFromElsewhere) {
    const TempFolder home;
    const ProgramWith program(R"("AssetSource": "Packaged")");
    create_directories(program.folder.path / "sandbox");
    fs::copy("sandbox/data", program.folder.path / "sandbox/data", fs::copy_options::recursive);
    EXPECT_EQ(std::system((program.executable.string() + " --pack >/dev/null").c_str()), 0);
    remove_all(program.folder.path / "content/bundles/ugmar3d");
    const auto firstLine = [&] { return Program(home.path, program.executable).ReadLine(); };
    EXPECT_THAT(firstLine(), HasSubstr("needs the file content/bundles/ugmar3d/ID_Character_Visual.json"));
    for (const std::string source : {"Local", "Remote"}) {
        program.Set(R"("AssetSource": ")" + source + "\"");
        EXPECT_THAT(firstLine(), HasSubstr("The game has started."));
    }
}

TEST(Program, KeepsTheAccountsOnAServerAndOnThisMachine) {
    const TempFolder home;
    const auto folder = home.path / "korvane" / "headless";
    const Korvane::Sandbox::LocalGateway server({.secret = "shared"});
    const ProgramWith onServer(SettingsFor(server));
    const auto firstLine = [&](const fs::path& executable) { return Program(home.path, executable).ReadLine(); };
    for (const auto& executable : {Program::Built(), onServer.executable})
        ASSERT_THAT(firstLine(executable), HasSubstr("The game has started."));
    // Older versions had one folder for all, and the server's account replaced that of this machine.
    remove_all(folder / "client");
    rename(Korvane::ClientFolder(folder, server.Address()), folder / "client");
    for (const auto& cache : {std::string("local"), Common::EscapeUri(server.Address())})
        create_directories(folder / "client" / "GameData" / cache);

    EXPECT_THAT(firstLine(Program::Built()), HasSubstr("The game has started."));
    const auto progress = folder / "client" / "Ftue_Steps_Done";
    std::ofstream(progress) << R"({"StepsCompleted":["story"]})";
    EXPECT_THAT(firstLine(onServer.executable), HasSubstr("The game has started."));
    // This server has a single player. Others give a new one to each client that registers.
    EXPECT_EQ(std::ranges::count(server.Requests(), "POST platform/session/1/sessions/register"), 1);

    EXPECT_THAT(firstLine(Program::Built()), HasSubstr("The game has started."));
    EXPECT_TRUE(exists(progress));
    fs::remove(folder / "gateway" / "player.json");
    EXPECT_THAT(firstLine(Program::Built()), HasSubstr("A new player begins."));
    EXPECT_FALSE(exists(progress));
}

TEST(Program, ShowsABattleSceneWithoutTouchingThePlayersFiles) {
    const TempFolder home, pictures;
    const auto picture = pictures.path / "battle.png";
    const auto command = "XDG_DATA_HOME='" + home.path.string() + "' timeout 120 '" + Program::Built().string() +
                         "' --show scenes/CombatClassic --size 320x180 --picture '" + picture.string() + "'";
    EXPECT_EQ(std::system(command.c_str()), 0);
    EXPECT_TRUE(exists(picture));
    EXPECT_TRUE(is_empty(home.path));
}

TEST(Program, GameAndGatewayKeepOneTimeWhenTheDateIsCorrected) {
    using namespace std::chrono_literals;
    struct Machine : Common::SystemClock {
        std::atomic<int> hoursAhead = 0;
        Common::DateTime UtcNow() const override { return SystemClock::UtcNow() + std::chrono::hours(hoursAhead); }
    } machine;
    const Common::ClockScope scope(machine);
    const TempFolder home;
    setenv("XDG_DATA_HOME", home.path.c_str(), 1);
    Common::Subscription watch;
    Korvane::Play(true, [&] {
        watch = Engine::World::Get().Ticked.Subscribe([&] {
            if (!Korvane::Client::Bootstrapper::IsStarted()) return;
            machine.hoursAhead = -2;
            const auto gamesTime =
                Common::ServiceLocator<Korvane::Client::IDateTimeService>::Service().CurrentUtcTime();
            EXPECT_LT(std::chrono::abs(gamesTime - Common::DateTimeProvider::UtcNow()), 1min); // the gateway's
            Engine::Screen::Get().Close();
        });
    });
    unsetenv("XDG_DATA_HOME");
}

TEST(Program, WritesInAnotherFontWithoutItsOwnAndEndsWithoutAny) {
    const TempFolder home;
    const auto start = [&](const std::string& fonts) {
        std::ofstream(home.path / "fonts.conf") << "<fontconfig>" << fonts << "</fontconfig>";
        setenv("FONTCONFIG_FILE", (home.path / "fonts.conf").c_str(), 1);
        auto program = std::make_unique<Program>(home.path);
        unsetenv("FONTCONFIG_FILE");
        return program;
    };
    const auto others = start(R"(<include>/etc/fonts/fonts.conf</include><selectfont><rejectfont>
        <pattern><patelt name="family"><string>Lato</string></patelt></pattern></rejectfont></selectfont>)");
    EXPECT_THAT(others->ReadLine(), HasSubstr("Lato is not installed"));
    EXPECT_THAT(others->ReadLine(), HasSubstr("The game has started."));
    const auto none = start("");
    EXPECT_THAT(none->ReadLine(), HasSubstr("No font with Latin letters is installed."));
    EXPECT_EQ(none->ReadLine(), "");
}

TEST(Program, EndsWithoutAFolderForItsData) {
    const TempFolder home;
    EXPECT_THAT(Program(home.path, Program::Built(), "/dev/null").ReadLine(),
                HasSubstr("no folder for the game's data"));
    EXPECT_TRUE(is_empty(home.path));
}
