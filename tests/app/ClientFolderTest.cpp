#include "app/ClientFolder.h"
#include "common/data/Files.h"
#include "common/http/HttpTransport.h"
#include "tests/common/TempFolder.h"
#include <gmock/gmock.h>
#include <latch>
#include <thread>

namespace Korvane {
namespace fs = std::filesystem;

TEST(ClientFolder, FollowsAServerWhoseAddressIsWrittenAnotherWay) {
    for (const auto* address : {"https://play.example.org/", "http://play.example.org/", "https://Play.Example.org",
                                "https://play.example.org//", "https://ada:secret@play.example.org/"})
        EXPECT_EQ(ClientFolder("korvane", address), "korvane/client-play.example.org") << address;
    EXPECT_NE(ClientFolder("", "https://play.example.org:8080/"), ClientFolder("", "https://play.example.org/"));
    EXPECT_NE(ClientFolder("", "https://example.org/a/"), ClientFolder("", "https://example.org/b/"));
    EXPECT_NE(ClientFolder("", "https://a.example.org/@home/"), ClientFolder("", "https://b.example.org/@home/"));
}

TEST(ClientFolder, LiesInTheFolderForAnyAddress) {
    const TempFolder home;
    for (const auto& address : {std::string("https://../../"), std::string("../.."), std::string("/tmp/"),
                                "https://example.org/" + std::string(1000, 'a') + "/"}) {
        const auto folder = ClientFolder(home.path, address);
        create_directories(folder);
        EXPECT_EQ(canonical(folder).parent_path(), canonical(home.path)) << address;
    }
}

TEST(ClientFolder, AccountFromTheFolderForAllMovesToItsOwner) {
    const std::string first = "http://a.example.org/", second = "https://b.example.org/";
    struct {
        std::vector<std::string> caches; // the newest last
        std::string token, owner;
    } const cases[] = {
        {{first}, "server's", "client-a.example.org"},
        {{first, second}, "server's", "client-b.example.org"},
        {{"local", first}, "server's", "client-a.example.org"},
        {{"local", first}, "own", "client"},
        {{first, "local"}, "own", "client"},
        {{first, "local"}, "server's", "client-a.example.org"}, // whoever played last may have had no news to cache
    };
    const auto account = fs::path("Dunmar") / "Korvane" / "RefreshToken";
    for (const auto& old : cases) {
        const TempFolder home;
        Common::ReplaceFile(home.path / "client" / account, old.token);
        if (std::ranges::count(old.caches, "local"))
            Common::ReplaceFile(home.path / "gateway" / "player.json", R"({"RefreshToken":"own"})");
        auto time = fs::file_time_type::clock::now();
        for (const auto& server : old.caches) {
            const auto cache = home.path / "client" / "GameData" / Common::EscapeUri(server);
            create_directories(cache);
            last_write_time(cache, time += std::chrono::seconds(1));
        }
        for (const auto* start : {"", first.c_str()}) {
            ClientFolder(home.path, start);
            EXPECT_TRUE(exists(home.path / old.owner / account)) << old.owner;
            EXPECT_FALSE(exists(home.path / old.owner / "GameData"));
        }
    }
}

TEST(ClientFolder, TwoStartsAtOnceMoveAnOldAccount) {
    const std::string server = "https://play.example.org/";
    for (int i = 0; i < 100; ++i) {
        const TempFolder home;
        const bool isLocal = i % 2 == 1;
        const auto shared = home.path / "client";
        Common::ReplaceFileUnsynced(shared / "GameData" / Common::EscapeUri(server) / "heroes", "");
        Common::ReplaceFileUnsynced(shared / "Dunmar" / "Korvane" / "RefreshToken", "own");
        if (isLocal) Common::ReplaceFileUnsynced(home.path / "gateway" / "player.json", "own");
        std::latch both(2);
        const auto start = [&] {
            both.arrive_and_wait();
            EXPECT_NO_THROW(ClientFolder(home.path, server));
        };
        {
            const std::jthread first(start), second(start);
        }
        EXPECT_TRUE(exists(home.path / (isLocal ? "client" : "client-play.example.org")));
    }
}

} // namespace Korvane
