#include "client/foundation/assets/IAssetsDownloader.h"
#include "client/foundation/bundles/IAssetBundleService.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/tasks/CoroutineHelper.h"
#include "client/platform/VantorSettings.h"
#include "client/start/CoreInstaller.h"
#include "common/data/Files.h"
#include "engine/ui/controls/Slider.h"
#include "tests/client/store/StalledReply.h"
#include <gmock/gmock.h>

namespace Korvane::Client {

/// The game without any bundles of its own. They are packed into archives, with two more: a sign, which uses a template
/// of a bundle that the manifest lists as its dependency.
struct AssetSources : GameplayTest {
    const TempFolder root;
    const std::filesystem::path archives = root.path / "AssetBundles";

    AssetSources() {
        auto& content = Content::Get();
        const auto packaged = std::exchange(content.folder, root.path / "content");
        copy(packaged, content.folder, std::filesystem::copy_options::recursive);
        remove_all(content.folder / "bundles");
        for (const auto& bundle : std::filesystem::directory_iterator(packaged / "bundles"))
            Bundle::Pack(bundle, archives / bundle.path().filename());
        Add("sign", "Sign",
            R"({ "Canvas": {}, "children": [ { "use": "bundles/lettering/Text", "text": "From afar" } ] })");
        Add("lettering", "Text", R"({ "Label": { "text": "$text:" } })");
        Add("blue_environment_manifest", "AssetBundleManifest",
            R"({ "type": "BundleManifest", "dependencies": { "sign": ["lettering"] } })");
        RegisterClient();
    }

    void Add(const std::string& bundle, const std::string& asset, const std::string& text) const {
        ReplaceFile(root.path / bundle / (asset + ".json"), text);
        Bundle::Pack(root.path / bundle, archives / bundle);
    }

    void ExpectTheSignIsSeen() {
        auto& bundles = GetService<IAssetBundleService>();
        const auto sign = Await(bundles.GetAssetFromBundleAsync<SceneObject>("sign", "Sign", true));
        ASSERT_TRUE(sign);
        Copy(*sign);
        Frame();
        See("From afar");
        EXPECT_EQ(bundles.GetReferenceCountOfBundle("lettering"), 1);
    }
};

TEST_F(AssetSources, BundlesAreDownloadedFromThePlatform) {
    VantorSettingsLoader().Load()->AssetSource = AssetSource::Remote;
    BeginWith({.assetFolder = archives});
    remove_all(archives);
    ExpectTheSignIsSeen();
    EXPECT_EQ(CountRequests("GET platform/files/sign"), 1);
}

TEST_F(AssetSources, DamagedAndMissingFilesAreNoticedWithoutThePlatformAndDownloadedAgain) {
    VantorSettingsLoader().Load()->AssetSource = AssetSource::Remote;
    BeginWith({.assetFolder = archives});
    auto& downloader = GetService<IAssetsDownloader>();
    const auto sync = [&] { // as at each start
        CoroutineHelper::StartCoroutine(downloader.SyncRemoteAssetsAsync(), ECoroutineGroup::FILE_LOADING);
        Await(downloader.SyncEnded());
    };
    const auto files = downloader.DownloadedAssets();
    const auto& damaged = files.at("sign");
    auto content = ReadFile(damaged).value();
    content[content.size() / 2] ^= 1;
    ReplaceFile(damaged, content);
    std::filesystem::remove(files.at("lettering"));
    gateway->Fail("platform/zephrin/2/assets", {.status = 503, .times = 3});
    sync();
    EXPECT_TRUE(downloader.IsIncomplete());
    EXPECT_FALSE(failures.Take().empty());
    sync();
    EXPECT_FALSE(downloader.IsIncomplete());
    ExpectTheSignIsSeen();
}

TEST_F(AssetSources, FailedFileIsTriedAgainAndThenThePlayerIsAsked) {
    VantorSettingsLoader().Load()->AssetSource = AssetSource::Remote;
    gateway.emplace(Sandbox::GatewayOptions{.seed = 1, .assetFolder = archives});
    gateway->Fail("platform/files/bagpipefrog3d", {.status = 503, .times = 1});
    gateway->Fail("platform/files/sign", {.status = 503, .times = 2});
    Start(data, *gateway);
    AcceptTerms();
    WaitFor("Some files could not be downloaded.");
    Wait(0.6);
    EXPECT_GT(Find("Progress")->Get<Slider>()->value(), 0);
    Picture("start-download");
    EXPECT_EQ(CountRequests("GET platform/files/bagpipefrog3d"), 2);
    EXPECT_THAT(failures.Take(), testing::ElementsAre(testing::HasSubstr("cannot be loaded: Service Unavailable"),
                                                      testing::HasSubstr("sign cannot be loaded")));
    Tap("Try again");
    WaitFor("MainScreen");
    ExpectTheSignIsSeen();
}

TEST_F(AssetSources, PlayerIsAskedWhenThePlatformListsNoFiles) {
    VantorSettingsLoader().Load()->AssetSource = AssetSource::Remote;
    gateway.emplace(Sandbox::GatewayOptions{.seed = 1, .assetFolder = archives});
    gateway->Rewrite("platform/zephrin/2/assets", [](auto) { return "[]"; });
    Start(data, *gateway);
    AcceptTerms();
    WaitFor("Some files could not be downloaded.");
    gateway->Rewrite("platform/zephrin/2/assets", nullptr);
    failures.Take();
    Wait(0.6);
    Tap("Try again");
    WaitFor("MainScreen");
}

TEST_F(AssetSources, StoryShowsTheProgressOfADownload) {
    VantorSettingsLoader().Load()->AssetSource = AssetSource::Remote;
    BeginWith({.assetFolder = archives});
    ReplaceFile(archives / "first", std::string(2 << 20, 'x'));
    ReplaceFile(archives / "second", std::string(1 << 20, 'x'));
    auto& downloader = GetService<IAssetsDownloader>();
    auto& story = GetService<IUiService>().CreateAndShow(UiId::IntroStory);
    {
        StalledReply slow(*this, "platform/files/second");
        story.Start(downloader.SyncRemoteAssetsAsync());
        slow.WaitUntil("the first file arrives", [this] { return Sees("Downloading Content..."); });
        slow.Frames(30);
        EXPECT_THAT(story.object().Find("Download/Progress")->Get<Label>()->text,
                    testing::MatchesRegex(R"(\([0-9.]+mb / 3mb\))"));
    }
    Await(downloader.SyncEnded());
    EXPECT_FALSE(Sees("Download"));
}

TEST_F(AssetSources, BundlesAreReadFromALocalFolder) {
    VantorSettingsLoader().Load()->AssetSource = AssetSource::Local;
    Begin();
    ExpectTheSignIsSeen();
}

} // namespace Korvane::Client
