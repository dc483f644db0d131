#include "common/data/BlueprintRepository.h"
#include "common/data/ConfigHandler.h"
#include "common/data/Files.h"
#include "common/data/SaveFile.h"
#include "tests/common/LoopbackServer.h"
#include "tests/common/TempFolder.h"
#include <gtest/gtest.h>
#include <sys/stat.h>

using namespace Common;
namespace fs = std::filesystem;

namespace {

struct Island : RepositoryItemBase<std::string> {
    std::string Name;
};
BOOST_DESCRIBE_STRUCT(Island, (RepositoryItemBase<std::string>), (Name))
using IslandRepository = BlueprintClientRepository<Island, std::string>;

struct Levels {
    static constexpr const char* ConfigKey = "Levels";
    int Highest = 1;
};
BOOST_DESCRIBE_STRUCT(Levels, (), (Highest))

/// A temporary folder and a fake gateway that serves `replies`.
struct Data : testing::Test {
    Data() {
        server.Get("/.*", [this](const httplib::Request& request, httplib::Response& response) {
            requests += request.target + " ";
            const auto reply = replies.find(request.target);
            response.status = reply == replies.end() ? 500 : 200;
            if (reply != replies.end()) response.set_content(reply->second, "application/json");
        });
        server.Start();
        client.emplace(std::make_unique<HttpTransport>(server.Address(), std::chrono::seconds(10)), "/health");
    }

    std::string Names(const std::vector<std::shared_ptr<const Island>>& islands) {
        std::string names;
        for (const auto& island : islands) names += island->Name + " ";
        return names;
    }

    const TempFolder own;
    const fs::path& folder = own.path;
    std::map<std::string, std::string> replies;
    std::string requests;
    LoopbackServer<> server;
    std::optional<JsonClient> client;
};

const std::string All = R"([{"Id":"a","Name":"Ash","CreatedAt":"2026-01-01T00:00:00Z","Future":[1]},
    {"Id":"b","Name":"Birch","CreatedAt":"2026-01-01T00:00:00Z","ModifiedAt":"2026-03-01T12:00:00.5Z"},
    {"Id":"c","Name":"Cedar","CreatedAt":"2026-02-01T00:00:00Z"}])";

} // namespace

TEST_F(Data, DownloadsGameDataIncrementally) {
    replies["/map/islands"] = All;
    const IslandRepository first("map/islands", *client, folder);
    EXPECT_EQ(Names(first.GetAll()), "Ash Birch Cedar ");
    EXPECT_EQ(Names(first.GetRange({"c", "x", "a"})), "Cedar Ash ");
    EXPECT_EQ(first.Get(""), nullptr);
    EXPECT_EQ(Names(first.GetByCriteria({DateTime(2026, 1, 15)})), "Birch Cedar ");
    EXPECT_EQ(requests, "/map/islands ");

    const auto changes = "/map/islands?createdAfter=2026-03-01T12%3A00%3A00.5Z";
    replies[changes] = R"([{"Id":"d","Name":"Dogwood","CreatedAt":"2026-04-01T00:00:00Z"},
        {"Id":"b","Name":"Beech","CreatedAt":"2026-01-01T00:00:00Z"}])";
    const IslandRepository second("map/islands", *client, folder);
    EXPECT_EQ(GetNonNull(second, "b")->Name, "Beech");
    EXPECT_EQ(Names(second.GetAll()), "Ash Beech Cedar Dogwood ");
    EXPECT_EQ(requests, "/map/islands " + std::string(changes) + " ");
    const auto file = ReadFile(folder / "map-islands.json").value();
    EXPECT_NE(file.find(R"("Future":[1])"), file.npos) << file;
    EXPECT_EQ(Names(JsonBlueprintRepositoryBase<Island, std::string>({folder / "map-islands.json"}).GetAll()),
              "Ash Beech Cedar Dogwood ");
    EXPECT_THROW(GetNonNull(second, "x"), ItemNotFoundException);

    replies["/map/islands?createdAfter=2026-04-01T00%3A00%3A00Z"] = "null"; // how some servers write an empty list
    EXPECT_EQ(Names(IslandRepository("map/islands", *client, folder).GetAll()), "Ash Beech Cedar Dogwood ");
}

TEST_F(Data, DamagedCacheFileIsDownloadedAgain) {
    replies["/islands"] = All;
    const std::string damaged[] = {
        All.substr(0, 100), {"\0\xff", 2},           "", "null", R"({"Id":"a"})", R"([{"Id":"a","Name":{}}])",
        "[null]",           R"([{"Name":"nobody"}])"};
    for (const auto& content : damaged) {
        requests.clear();
        ReplaceFile(folder / "islands.json", content);
        EXPECT_EQ(Names(IslandRepository("islands", *client, folder).GetAll()), "Ash Birch Cedar ") << content;
        EXPECT_EQ(requests, "/islands ") << content;
        EXPECT_EQ(FromJson<json::value>(ReadFile(folder / "islands.json").value()), json::parse(All));
    }
}

TEST_F(Data, DamagedRepositoryFileThrows) {
    ReplaceFile(folder / "islands.json", "[");
    EXPECT_THROW((JsonBlueprintRepositoryBase<Island, std::string>({folder / "islands.json"}).GetAll()),
                 FormatException);
}

TEST_F(Data, RepositoryFileKeepsChanges) {
    using Repository = JsonBlueprintRepositoryBase<Island, std::string>;
    const JsonRepositoryConfig config{folder / "islands.json"};
    const auto island = [](const char* id, const char* name) {
        return std::make_shared<const Island>(Island{{{id}}, name});
    };
    Repository islands(config);
    islands.CreateRange({island("a", "Ash"), island("b", "Birch"), island("c", "Cedar")});
    islands.Update(island("b", "Beech"));
    islands.Delete("a");
    EXPECT_THROW(islands.Create(island("", "Nameless")), ArgumentException);
    EXPECT_EQ(Names(Repository(config).GetAll()), "Beech Cedar ");

    fs::remove(config.File);
    fs::create_directory(config.File); // so that it can't be written
    EXPECT_THROW(islands.Delete("b"), FileException);
    EXPECT_EQ(Names(islands.GetAll()), "Beech Cedar ");
}

TEST_F(Data, RetriesAFailedDownload) {
    const IslandRepository islands("islands", *client, folder);
    EXPECT_THROW(islands.GetAll(), ServerException);
    replies["/islands"] = R"([{"Id":"a","Name":{}}])";
    EXPECT_THROW(islands.GetAll(), FormatException);
    replies["/islands"] = All;
    EXPECT_EQ(Names(islands.GetAll()), "Ash Birch Cedar ");
}

TEST_F(Data, ReadsConfigFromObjectOrJsonString) {
    replies["/configs"] = R"([{"Id":"Levels","Value":{"Highest":40}},{"Id":"Text","Value":"{\"Highest\":50}"}])";
    const BlueprintClientRepository<ConfigItem, std::string> configs("configs", *client, folder);
    const ReadOnlyConfigHandler handler(configs);
    EXPECT_EQ(handler.Get<Levels>()->Highest, 40);
    EXPECT_EQ(handler.Get<Levels>("Text")->Highest, 50);
    EXPECT_EQ(handler.Get<Levels>("Missing"), nullptr);
}

TEST_F(Data, ReplacesFilesAtomically) {
    const auto file = folder / "new" / "file";
    EXPECT_EQ(ReadFile(file), std::nullopt);
    const std::string contents[] = {std::string(200'000, 'a'), std::string(300'000, 'b')};
    ReplaceFile(file, contents[0], ReadableBy::Owner);
    struct stat status{};
    stat(file.c_str(), &status);
    EXPECT_EQ(status.st_mode & 0777, 0600u);
    {
        std::vector<std::jthread> writers;
        for (const auto& content : contents)
            writers.emplace_back([&] {
                for (int i = 0; i < 50; ++i) ReplaceFile(file, content);
            });
        for (int i = 0; i < 200; ++i) {
            const auto read = ReadFile(file).value();
            ASSERT_TRUE(read == contents[0] || read == contents[1]) << read.size();
        }
    }
    EXPECT_EQ(std::distance(fs::directory_iterator(folder / "new"), {}), 1);
}

TEST_F(Data, SaveFileIsWrittenAtOnceAndLeavesNoBackup) {
    const auto path = folder / "saves" / "steps";
    {
        SaveFile file(path);
        EXPECT_EQ(file.Read(), std::nullopt);
        for (int step = 0; step < 20; ++step) {
            file.Write(std::to_string(step));
            ASSERT_EQ(ReadFile(path), std::to_string(step));
        }
    }
    EXPECT_EQ(std::distance(fs::directory_iterator(folder / "saves"), {}), 1);
}

TEST_F(Data, SaveFileCutShortByAPowerFailureIsReadFromItsBackup) {
    SaveFile file(folder / "steps");
    ReplaceFile(folder / "steps.backup", "[1]");
    ReplaceFile(folder / "steps", "[1, ");
    EXPECT_EQ(file.Read(), "[1]");
    ReplaceFile(folder / "steps", "[1, 2]");
    EXPECT_EQ(file.Read(), "[1, 2]");
    file.Erase();
    EXPECT_EQ(file.Read(), std::nullopt);
    EXPECT_FALSE(exists(folder / "steps.backup"));
}

TEST_F(Data, FileErrorsThrow) {
    const auto file = folder / "new" / "file";
    ReplaceFile(file, "");
    EXPECT_THROW(ReplaceFile(file / "below", ""), FileException);
    EXPECT_THROW(ReplaceFile(folder / "new", ""), FileException);
    EXPECT_THROW(ReadFile(folder), FileException);
}
