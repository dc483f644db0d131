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
    std::vector<double> progress;
    const auto load = [&] {
        return app.Await(assets.Load({}, [&](double total, double loaded) { progress.push_back(loaded / total); }));
    };
    const auto paths = load();
    EXPECT_EQ(ReadFile(paths.at("hat.json")), "a hat");
    EXPECT_EQ(assets.GetChecksum("hat.json"), app.Await(assets.LoadMetadata({"hat.json"})).at("hat.json").Hash);
    ASSERT_THAT(progress, SizeIs(2));
    EXPECT_EQ(progress.back(), 1);

    ReplaceFile(drive.path / "hat.json", "a new hat");
    load();
    EXPECT_EQ(ReadFile(assets.Get("hat.json")), "a new hat");
    EXPECT_THAT(progress, SizeIs(3)); // only the changed file was downloaded
}

TEST_F(RemoteAssetsTest, RemovesAssetsThatAreNoLongerListed) {
    auto& assets = *app.vantor.AssetAdapter();
    app.Await(assets.Load({}, {}));
    std::filesystem::remove(drive.path / "old shoe.json");
    EXPECT_THAT(app.Await(assets.RemoveObsoleteAssets()), ElementsAre("old shoe.json"));
    EXPECT_EQ(assets.Get("old shoe.json"), "");
}

/// A server that offers one asset, whose checksum a test may change.
struct AssetDownloadTest : PlatformTest {
    std::vector<std::string> names{"hat.json"};
    std::string hash = "7f15b295dc21317c6a7883a6f42faba5";
    std::string path = "/hat";
    std::binary_semaphore rest{0}; // lets the second half of "/slow" go
    std::set<int> clientPorts;
    LoopbackServer<> server;
    std::optional<Vantor::PlatformClient> platform;
    InstalledWorld world{data};
    std::optional<Vantor::Assets> assets;

    AssetDownloadTest() {
        server.Post("/zephrin/2/assets", [&](const httplib::Request&, httplib::Response& response) {
            std::vector<AssetInfo> assets;
            for (const auto& name : names) assets.push_back({name, hash, server.Address() + path, 5});
            response.set_content(ToJson(assets), "application/json");
        });
        server.Get("/hat", [this](const httplib::Request& request, httplib::Response& response) {
            EXPECT_FALSE(request.has_header("Authorization"));
            clientPorts.insert(request.remote_port);
            response.set_content("a hat", "text/plain");
        });
        server.Get("/slow", [this](const httplib::Request&, httplib::Response& response) {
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
    path = "/slow";
    std::vector<double> progress;
    const auto loading = assets->Load({}, [&](double, double loaded) {
        if (progress.empty()) rest.release();
        if (progress.empty() || progress.back() != loaded) progress.push_back(loaded);
    });
    while (!loading.done()) world.Frame(0.01);
    EXPECT_THAT(progress, ElementsAre(2, 5));
}

TEST_F(AssetDownloadTest, LoadsAllFilesOverOneConnection) {
    names = {"hat.json", "shoe.json", "sock.json"};
    EXPECT_THAT(Load(), SizeIs(3));
    EXPECT_THAT(clientPorts, SizeIs(1));
}

TEST_F(AssetDownloadTest, LeavesOutAnAssetWhosePathLeavesTheFolder) {
    names = {"../hat.json", "hat.json"};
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
