#include "client/foundation/assets/AssetPathProviders.h"
#include "client/foundation/assets/IAssetsDownloader.h"
#include "client/foundation/bundles/AssetBundleService.h"
#include "client/foundation/tasks/CoroutineHelper.h"
#include "common/data/Files.h"
#include "tests/common/TempFolder.h"
#include "tests/engine/WorldTest.h"
#include <fstream>

using namespace Korvane::Client;
using testing::ElementsAre;

namespace {

TEST(FileMapper, GivesEachFileAKey) {
    const FileMapper plain, passing{.PassthroughFolderNames = {"Android/"}};
    const FileMapper renaming{.KeyName = [](const std::string& file) { return file == "old" ? "new" : ""; }};
    const std::tuple<const FileMapper&, const char*, const char*> cases[] = {
        {plain, "hero", "hero"},
        {plain, "art/hero", "art_hero"},
        {plain, "art\\deep\\hero", "art_hero"},
        {plain, "/hero", "hero"},
        {plain, "Android/hero", "Android_hero"},
        {passing, "Android/hero", "hero"},
        {passing, "art/Android/hero", "art_hero"},
    };
    for (const auto& [mapper, path, key] : cases) EXPECT_EQ(mapper.CreateKey(path, "hero"), key) << path;
    EXPECT_EQ(renaming.CreateKey("art/old", "old"), "art_new");
    EXPECT_EQ(renaming.CreateKey("art/hero", "hero"), "art_hero");
    EXPECT_THROW(plain.CreateKey("", "hero"), ArgumentException);
    EXPECT_THROW(renaming.CreateKey("art/", ""), ArgumentException);
}

struct AssetsTest : WorldTest {
    TempFolder folder;
    void Write(const std::string& path) {
        create_directories((folder.path / path).parent_path());
        std::ofstream(folder.path / path) << "asset";
    }
};

TEST_F(AssetsTest, LocalProviderFindsMappedFiles) {
    Write("Android/ui_shop");
    Write("heroes/3d/knight");
    const LocalAssetPathProvider assets(FileMapper{.PassthroughFolderNames = {"Android/"}}.GenerateMap(folder.path));
    EXPECT_EQ(assets.GetPath("ui_shop"), folder.path / "Android/ui_shop");
    EXPECT_EQ(assets.GetPath("heroes_knight"), folder.path / "heroes/3d/knight");
    EXPECT_EQ(assets.GetAllPaths().size(), 2);
    EXPECT_EQ(assets.GetPath("ui_main"), "");
    EXPECT_THAT(failures.Take(), ElementsAre("Asset path for asset ui_main not found!"));
}

TEST_F(AssetsTest, EditorProviderFindsSourceFolders) {
    Write("Heroes/Knight/2D/card");
    Write("Heroes/Rogue/card");
    const auto heroes = (folder.path / "Heroes").string();
    const EditorAssetBundlesPathProvider bundles({{heroes, "*3d"}, {heroes + "/*/2D", "*2d"}, {heroes + "/none"}});
    EXPECT_EQ(bundles.GetPath("knight3d"), heroes + "/Knight");
    EXPECT_EQ(bundles.GetPath("knight2d"), heroes + "/Knight/2D");
    EXPECT_EQ(bundles.GetPath("rogue2d"), "");
    EXPECT_EQ(bundles.GetAllPaths().size(), 3);
}

TEST_F(AssetsTest, SourceFolderOpensAsABundle) {
    ReplaceFile(folder.path / "Knight/2D/Card.json", R"({ "children": [ { "use": "bundles/knight2d/Frame" } ] })");
    ReplaceFile(folder.path / "Knight/2D/Frame.json", R"({ "name": "Gilded" })");
    ReplaceFile(folder.path / "Knight/2D/Broken.json", "{\n oops");
    const EditorAssetBundlesPathProvider paths({{(folder.path / "*/2D").string(), "*2d"}});
    AssetBundleService bundles(paths);
    const auto loading = bundles.LoadBundleAsync("knight2d", false);
    MainQueue::Current().WaitForWorkers();
    remove_all(folder.path / "Knight"); // a worker has read all of it
    Frames(2);
    EXPECT_TRUE(loading.Result()->Load<SceneObject>("Card")->Find("Gilded"));
    EXPECT_THAT([&] { loading.Result()->Load<SceneObject>("Broken"); },
                testing::ThrowsMessage<ContentError>(testing::HasSubstr("bundles/knight2d/Broken.json:2")));
}

TEST_F(AssetsTest, FakeDownloaderCompletesImmediately) {
    FakeAssetsDownloader downloader;
    const auto progress = downloader.OnDownloading.Subscribe([this](double now, double all) {
        eventLog.push_back(std::to_string(int(now)) + " of " + std::to_string(int(all)));
    });
    EXPECT_FALSE(
        CoroutineHelper::StartCoroutine(downloader.SyncRemoteAssetsAsync(), ECoroutineGroup::FILE_LOADING).running());
    EXPECT_THAT(Take(), ElementsAre("1 of 1"));
}

} // namespace
