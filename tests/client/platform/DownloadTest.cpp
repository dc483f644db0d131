#include "client/foundation/assets/AssetPathProviders.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/tasks/CoroutineHelper.h"
#include "client/platform/IVantorService.h"
#include "client/platform/adapters/IAssetsAdapter.h"
#include "client/platform/assets/VantorAssetsDownloader.h"
#include "client/platform/vantor/PlatformClient.h"
#include "tests/engine/WorldTest.h"

using namespace Korvane::Client;
using testing::ElementsAre, testing::IsEmpty;

namespace {

/// An asset storage whose assets named "new" are not cached at first.
struct FakeAssetStorage : IAssetsAdapter, CoroutineOwner {
    std::vector<std::string> assets;
    std::vector<Names> asked;
    bool offline = false, hasLoaded = false, breaksOff = false, losesConnectionAfterCleanup = false;

    bool IsNew(const std::string& name) const { return !hasLoaded && name.find("new") != name.npos; }
    Task<OrderedMap<std::string, AssetInfo>> LoadMetadata(Names) override {
        if (offline) throw Exception("offline");
        OrderedMap<std::string, AssetInfo> all;
        for (const auto& name : assets) all[name] = {.Name = name, .Hash = "1"};
        return NextFrameResult(all);
    }
    Task<OrderedMap<std::string, std::string>> Load(Names names, ProgressCallback onProgress) override {
        asked.push_back(names);
        if (breaksOff) offline = true;
        if (offline) throw Exception("offline");
        hasLoaded = true;
        onProgress(10, 4);
        onProgress(10, 10);
        return NextFrameResult(OrderedMap<std::string, std::string>());
    }
    Task<Names> RemoveObsoleteAssets() override {
        co_await NextFrame();
        if (offline) throw Vantor::Error(Vantor::Error::Network, "offline");
        if (losesConnectionAfterCleanup) {
            std::erase(assets, "gone");
            offline = true;
            co_return Names{"gone"};
        }
        co_return {};
    }
    Names GetCached() const override {
        auto names = assets;
        std::erase_if(names, [this](const auto& name) { return IsNew(name); });
        return names;
    }
    std::string GetChecksum(const std::string& name) const override { return IsNew(name) ? "" : "1"; }
    std::string Get(const std::string& name) const override { return "drive/" + name; }

private:
    template <class T> static Task<T> NextFrameResult(T value) {
        co_await NextFrame();
        co_return value;
    }
};

struct FakeVantorService : IVantorService {
    FakeAssetStorage storage;
    IAssetsAdapter* AssetAdapter() const override { return const_cast<FakeAssetStorage*>(&storage); }
    MOCK_METHOD(Task<>, Initialize, (), (override));
    MOCK_METHOD(const VantorSettings&, Settings, (), (const, override));
    MOCK_METHOD(ISessionAdapter*, SessionAdapter, (), (const, override));
    MOCK_METHOD(IErasureAdapter*, ErasureAdapter, (), (const, override));
    MOCK_METHOD(IAdsAdapter*, AdsAdapter, (), (const, override));
    MOCK_METHOD(IVantorAnalyticsAdapter*, AnalyticsAdapter, (), (const, override));
    MOCK_METHOD(IPushNotificationsAdapter*, NotificationsAdapter, (), (const, override));
    MOCK_METHOD(IAppConfigurationAdapter*, AppConfigurationAdapter, (), (const, override));
    MOCK_METHOD(Vantor::Billing*, VantorBilling, (), (const, override));
    MOCK_METHOD(void, OpenPrivacyWeb, (), (override));
    MOCK_METHOD(Task<bool>, HandleRequiredConsents, (std::string), (override));
};

struct DownloadTest : Engine::WorldTest {
    FakeVantorService platform;
    VantorAssetsDownloader downloader{platform};
    Subscription progress = downloader.OnDownloading.Subscribe([this](double now, double all) {
        eventLog.push_back(std::to_string(int(now)) + " of " + std::to_string(int(all)));
    });

    void Sync(std::vector<std::string> assets) {
        platform.storage.assets = std::move(assets);
        CoroutineHelper::StartCoroutine(downloader.SyncRemoteAssetsAsync(), ECoroutineGroup::FILE_LOADING);
        EXPECT_TRUE(downloader.IsSyncing());
        const auto ended = downloader.SyncEnded();
        Frames(6);
        EXPECT_TRUE(ended.done());
        EXPECT_FALSE(downloader.IsSyncing());
    }
};

TEST_F(DownloadTest, DownloadsOnlyMissingWantedAssets) {
    Sync({"old", "new", "new.json", "new.manifest", "resources--new", "characters--heroes--new",
          "characters--heroes--new.json"});
    EXPECT_THAT(platform.storage.asked, ElementsAre(ElementsAre("new", "characters--heroes--new.json")));
    EXPECT_THAT(Take(), ElementsAre("4 of 10", "1 of 1"));
    EXPECT_EQ(VantorAssetPathProvider(downloader).GetPath("old"), "drive/old");
}

TEST_F(DownloadTest, RequestsAllAssetsWhenNoneIsCached) {
    Sync({"old"});
    Sync({"new1", "new2"});
    EXPECT_THAT(platform.storage.asked.back(), IsEmpty()); // which means all
    EXPECT_EQ(downloader.DownloadedAssets().size(), 2);
}

TEST_F(DownloadTest, SkipsCachedAssets) {
    Sync({"old"});
    EXPECT_THAT(platform.storage.asked, IsEmpty());
    EXPECT_THAT(Take(), ElementsAre("1 of 1"));
}

TEST_F(DownloadTest, CompleteAssetsDoWhenTheStorageIsOffline) {
    Sync({"old", "new"});
    platform.storage.offline = true;
    Log::Instance().SetLogLevel(LogLevel::Info);
    testing::internal::CaptureStderr();
    Sync({"old", "new"});
    EXPECT_THAT(testing::internal::GetCapturedStderr(), testing::HasSubstr("cleanup failed: ErrorNetwork, offline"));
    Log::Instance().SetLogLevel(LogLevel::Error);
    EXPECT_THAT(failures.Take(), testing::Each(testing::HasSubstr("metadata failed: offline")));
    EXPECT_EQ(VantorAssetPathProvider(downloader).GetPath("old"), "drive/old");
    EXPECT_FALSE(downloader.IsIncomplete());
}

TEST_F(DownloadTest, RemovedAssetIsNotMissed) {
    Sync({"old", "gone"});
    EXPECT_FALSE(downloader.IsIncomplete());
    platform.storage.losesConnectionAfterCleanup = true;
    Sync({"old", "gone"});
    failures.Take();
    EXPECT_FALSE(downloader.IsIncomplete());
}

TEST_F(DownloadTest, IsIncompleteAfterTheConnectionIsLostInTheMiddleAndInTheNextRun) {
    platform.storage.breaksOff = true;
    Sync({"old", "new"});
    EXPECT_TRUE(downloader.IsIncomplete());
    Sync({"old", "new"});
    EXPECT_TRUE(downloader.IsIncomplete());
    platform.storage.offline = false;
    platform.storage.losesConnectionAfterCleanup = true;
    Sync({"old", "new", "gone"});
    EXPECT_TRUE(downloader.IsIncomplete());
    failures.Take();
}

} // namespace
