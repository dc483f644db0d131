#include "engine/device/Device.h"
#include "common/data/Files.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/Resources.h"
#include "engine/device/Folders.h"
#include "engine/device/Preferences.h"
#include "engine/scene/Atmosphere.h"
#include "tests/engine/ContentTest.h"
#include <thread>

using namespace Engine;
using testing::ElementsAre, testing::IsEmpty, testing::SizeIs;

namespace {

using DeviceTest = ContentTest;

TEST_F(DeviceTest, ResourceWithWrongPathOrTypeIsAbsent) {
    Write("resources/Settings/Needs", R"({ "type": "BundleManifest", "dependencies": { "a": ["b"] } })");
    Write("resources/Sky", R"({ "Atmosphere": { "fogEnd": 5 } })");
    Write("secret", "{}");
    const auto needs = Resources::Load<const BundleManifest>("Settings/Needs");
    EXPECT_EQ(needs->name, "Needs");
    EXPECT_EQ(needs, Resources::Load<const BundleManifest>("Settings/Needs"));
    EXPECT_EQ(Resources::Load<Atmosphere>("Sky")->fogEnd, 5);
    EXPECT_FALSE(Resources::Load<BundleManifest>("Sky"));
    EXPECT_FALSE(Resources::Load<SceneObject>("Settings/Needs"));
    for (const char* none : {"sky", "", "../secret", "/secret", "Settings/../Sky", "Settings"})
        EXPECT_FALSE(Resources::Load<SceneObject>(none)) << none;
}

TEST_F(DeviceTest, ManifestListsTransitiveDependencies) {
    Write("bundles/manifest/AssetBundleManifest",
          R"({ "type": "BundleManifest", "dependencies": { "a": ["b", "c"], "b": ["d"], "d": ["a"] } })");
    const auto folder = Folders::Packaged() / "Bundles" / "Android";
    const auto opening = Bundle::OpenAsync(folder / "manifest");
    EXPECT_TRUE(Bundle::Open(folder / "manifest"));
    MainQueue::Current().WaitForWorkers();
    Frames(1);
    const auto manifest = opening.Result()->Load<BundleManifest>("AssetBundleManifest");
    EXPECT_THAT(manifest->DependenciesOf("a"), ElementsAre("b", "c", "d"));
    EXPECT_THAT(manifest->DependenciesOf("c"), IsEmpty());
    EXPECT_FALSE(opening.Result()->Load<BundleManifest>("assetbundlemanifest"));
    for (const auto& none : {folder / "other", folder / "..", folder, folder / "manifest" / "AssetBundleManifest"})
        EXPECT_FALSE(Bundle::Open(none)) << none;
}

TEST(Folders, DataFolderIsForItsOwnerAlone) {
    const TempFolder folder;
    permissions(folder.path, std::filesystem::perms::all);
    World world;
    Folders::SetData(folder.path);
    EXPECT_EQ(status(folder.path).permissions(), std::filesystem::perms::owner_all);
}

TEST(Preferences, PersistAcrossRuns) {
    const TempFolder folder;
    const auto run = [&](auto f) {
        World world;
        Folders::SetData(folder.path);
        f();
    };
    run([] {
        EXPECT_FALSE(Preferences::Has("MusicVol"));
        EXPECT_EQ(Preferences::Number("MusicVol", 1), 1);
        Preferences::Set("MusicVol", 0.25f);
        Preferences::Set("Name", "Ada");
        Preferences::SetDeferred("SfxVol", 0.5f); // never flushed
    });
    run([] {
        EXPECT_EQ(Preferences::Number("MusicVol", 1), 0.25f);
        EXPECT_EQ(Preferences::Text("Name"), "Ada");
        EXPECT_EQ(Preferences::Number("SfxVol", 1), 0.5f);
        EXPECT_EQ(Preferences::Text("MusicVol", "none"), "none");
    });
}

TEST(Preferences, DamagedFileIsLoggedAndIgnored) {
    const TempFolder folder;
    ReplaceFile(folder.path / "preferences", "{ broken");
    ErrorLogCapture failures;
    World world;
    Folders::SetData(folder.path);
    EXPECT_FALSE(Preferences::Has("Name"));
    EXPECT_THAT(failures.Take(), SizeIs(1));
}

TEST(Preferences, ValueThatCannotBeWrittenIsWrittenLater) {
    const TempFolder folder;
    ErrorLogCapture failures;
    World world;
    Folders::SetData(folder.path);
    EXPECT_FALSE(Preferences::Has("Name"));
    create_directory(folder.path / "preferences"); // in its way
    Preferences::Set("Name", "Ada");
    EXPECT_THAT(failures.Take(), SizeIs(1));
    remove(folder.path / "preferences");
    Preferences::Flush();
    EXPECT_EQ(ReadFile(folder.path / "preferences"), R"({"Name":"Ada"})");
}

TEST(Device, ReportsSystemInfoAndAStableId) {
    const TempFolder folder;
    std::string id;
    for (int run = 0; run < 2; ++run) {
        World world;
        Folders::SetData(folder.path);
        const auto& device = Device::Get();
        EXPECT_EQ(device.kind, "Desktop");
        EXPECT_NE(device.package.find("korvane"), std::string::npos);
        EXPECT_GT(device.memoryMegabytes, 0);
        EXPECT_FALSE(device.version.empty() || device.buildDate.empty());
        EXPECT_FALSE(Guid::Parse(device.buildId).IsEmpty());
        if (run > 0) EXPECT_EQ(device.id, id);
        id = device.id;
    }
}

TEST(DeviceDeathTest, UncaughtExceptionWritesACrashReport) {
    const TempFolder folder;
    EXPECT_DEATH(
        {
            World world;
            Folders::SetData(folder.path);
            Device::ReportCrashes();
            std::thread([] { throw Exception("out of gold"); }).join();
        },
        "");
    EXPECT_EQ(ReadFile(folder.path / "crash.txt"), "out of gold\n");
}

} // namespace
