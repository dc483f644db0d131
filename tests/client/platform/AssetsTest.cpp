#include "client/platform/vantor/Assets.h"
#include "client/platform/vantor/Application.h"
#include "common/data/Files.h"
#include "sandbox/LocalGateway.h"
#include "tests/client/PlatformTest.h"
#include "tests/common/LoopbackServer.h"
#include <semaphore>
#include <set>

namespace Korvane::Client {
using namespace testing;

/// The platform offers two assets.
struct RemoteAssetsTest : PlatformTest {
    const TempFolder drive;
    const Sandbox::LocalGateway gateway{{.assetFolder = drive.path}};
    PlatformRun app{clock, data, gateway};

    RemoteAssetsTest() {
        ReplaceFile(drive.path / "hat.json", "a hat");
        ReplaceFile(drive.path / "old shoe.json", "a shoe");
        app.Await(app.vantor.Initialize());
    }
};

TEST_F(RemoteAssetsTest, DownloadsOnlyMissingOrChangedAssets) {
    auto& assets = *app.vantor.AssetAdapter();
    double progress = 0;
    const auto load = [&] {
        return app.Await(assets.Load({}, [&](double total, double loaded) { progress = loaded / total; }));
    };
    const auto paths = load();
    EXPECT_EQ(ReadFile(paths.at("hat.json")), "a hat");
    EXPECT_EQ(assets.GetChecksum("hat.json"), app.Await(assets.LoadMetadata({"hat.json"})).at("hat.json").Hash);
    EXPECT_EQ(progress, 1);

    ReplaceFile(drive.path / "hat.json", "a new hat");
    load();
    EXPECT_EQ(ReadFile(assets.Get("hat.json")), "a new hat");
    const auto isDownload = [](const std::string& request) { return request.starts_with("GET platform/files/"); };
    EXPECT_EQ(std::ranges::count_if(gateway.Requests(), isDownload), 3);
}

TEST_F(RemoteAssetsTest, RemovesAssetsThatAreNoLongerListed) {
    auto& assets = *app.vantor.AssetAdapter();
    app.Await(assets.Load({}, {}));
    std::filesystem::remove(drive.path / "old shoe.json");
    EXPECT_THAT(app.Await(assets.RemoveObsoleteAssets()), ElementsAre("old shoe.json"));
    EXPECT_EQ(assets.Get("old shoe.json"), "");
}

/// A server that offers one asset. A test may add others and change their checksum.
struct AssetDownloadTest : PlatformTest {
    OrderedMap<std::string, std::string> paths{{"hat.json", "/hat"}};
    std::string hash = "7f15b295dc21317c6a7883a6f42faba5";
    std::counting_semaphore<> rest{0}; // lets the second half of "/slow" go
    std::atomic<int> slowReplies = 0;
    std::mutex mutex;
    std::set<int> clientPorts;
    LoopbackServer<> server;
    std::optional<Vantor::PlatformClient> platform;
    InstalledWorld world{data};
    std::optional<Vantor::Assets> assets;

    AssetDownloadTest() {
        server.Post("/zephrin/2/assets", [&](const httplib::Request&, httplib::Response& response) {
            std::vector<AssetInfo> assets;
            for (const auto& [name, path] : paths) assets.push_back({name, hash, server.Address() + path, 5});
            response.set_content(ToJson(assets), "application/json");
        });
        server.Get("/hat", [this](const httplib::Request& request, httplib::Response& response) {
            EXPECT_FALSE(request.has_header("Authorization"));
            const std::lock_guard lock(mutex);
            clientPorts.insert(request.remote_port);
            response.set_content("a hat", "text/plain");
        });
        server.Get("/slow", [this](const httplib::Request&, httplib::Response& response) {
            ++slowReplies;
            response.set_chunked_content_provider("image/png", [this](std::size_t, httplib::DataSink& sink) {
                sink.write("a ", 2);
                (void)rest.try_acquire_for(std::chrono::seconds(5));
                sink.write("hat", 3);
                sink.done();
                return true;
            });
        });
        server.Start();
        platform.emplace(server.Address() + "/");
        platform->SetAuthenticationHeader("Bearer", "secret");
        Vantor::Application::Get().Initialize("Publisher", "Product");
        assets.emplace(*platform, "client");
    }
    OrderedMap<std::string, std::string> Load() {
        const auto loading = assets->Load({}, {});
        for (int i = 0; i < 5; ++i) {
            MainQueue::Current().WaitForWorkers();
            world.Frame(0.1);
        }
        return loading.Result();
    }
};

TEST_F(AssetDownloadTest, ProgressMovesWithinAFile) {
    paths["hat.json"] = "/slow";
    std::vector<double> progress;
    const auto loading = assets->Load({}, [&](double, double loaded) {
        if (progress.empty()) rest.release();
        progress.push_back(loaded);
    });
    while (!loading.done()) world.Frame(0.01);
    EXPECT_THAT(progress, ElementsAre(2, 5));
}

TEST_F(AssetDownloadTest, OthersArriveOverFewConnectionsBesideASlowOneAndAreKept) {
    paths = {{"hat.json", "/slow"}};
    for (int i = 0; i < 30; ++i) paths[std::to_string(i)] = "/hat";
    const auto loading = assets->Load({}, {});
    const auto kept = [&] { return Vantor::Assets(*platform, "client").GetCached().size(); }; // if the app ended now
    while (kept() < 20 && !loading.done()) world.Frame(0.01);
    EXPECT_FALSE(loading.done());
    rest.release();
    while (!loading.done()) world.Frame(0.01);
    EXPECT_EQ(kept(), 31);
    EXPECT_LT(clientPorts.size(), 20);
}

TEST_F(AssetDownloadTest, RefusedFilesDelayNoOthersButADeadLineIsNotTriedForEach) {
    for (int i = 0; i < 12; ++i) paths[std::to_string(i)] = "/refused";
    EXPECT_THROW(Load(), Vantor::Error);
    EXPECT_THAT(assets->GetCached(), ElementsAre("hat.json"));
    platform.emplace(server.Address() + "/", std::chrono::milliseconds(500));
    for (int i = 0; i < 12; ++i) paths[std::to_string(i)] = "/slow";
    EXPECT_THROW(Load(), TimeoutException);
    EXPECT_EQ(slowReplies, 6);
    rest.release(6);
}

TEST_F(AssetDownloadTest, LeavesOutAnAssetWhosePathLeavesTheFolder) {
    paths["../hat.json"] = "/hat";
    EXPECT_THAT(Load(), ElementsAre(Key("hat.json")));
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("\"../hat.json\" is not a valid file name.")));
}

TEST_F(AssetDownloadTest, DamagedDownloadKeepsTheOldFile) {
    Load();
    hash = "0123"; // a new version whose download doesn't match its checksum
    EXPECT_THROW(Load(), Vantor::Error);
    EXPECT_EQ(ReadFile(assets->Get("hat.json")), "a hat");
}

TEST_F(AssetDownloadTest, DamagedChecksumFileIsIgnored) {
    Load();
    ReplaceFile(Vantor::Application::Get().folder() / "Checksums", "{\"hat"); // truncated
    const Vantor::Assets next(*platform, "client");
    EXPECT_EQ(next.GetChecksum("hat.json"), "");
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("the checksums of assets")));
}

} // namespace Korvane::Client
