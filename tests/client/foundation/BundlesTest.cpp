#include "client/foundation/bundles/IAssetBundleService.h"
#include "client/foundation/scenes/ISceneService.h"
#include "engine/render/textures/Sprite.h"
#include "tests/client/ScreensTest.h"

namespace Korvane::Client {

/// "hero" depends on "colors", which depends on "metal". Nothing depends on "villain".
struct Bundles : ScreensTest {
    IAssetBundleService& bundles = container.Get<IAssetBundleService>();
    Bundles() {
        Write("bundles/mainmanifest/AssetBundleManifest",
              R"({ "type": "BundleManifest", "dependencies": { "hero": ["colors"], "colors": ["metal"] } })");
        for (const std::string name : {"hero", "colors", "metal", "villain"})
            Write("bundles/" + name + "/Look", R"({ "type": "Sprite", "layers": [] })");
        Write("bundles/hero/Look/Front", R"({ "type": "Sprite", "layers": [] })");
        Write("bundles/hero/Hall", "{}");
    }
    std::string Counts() {
        std::string counts;
        for (const auto* name : {"hero", "colors", "metal", "villain"})
            counts += std::to_string(bundles.GetReferenceCountOfBundle(name));
        return counts;
    }
};

TEST_F(Bundles, AreReferenceCountedWithTheirDependencies) {
    EXPECT_EQ(Counts(), "0000");
    const auto first = bundles.LoadBundle("hero", true);
    EXPECT_EQ(Counts(), "1110");
    EXPECT_EQ(bundles.LoadBundle("hero", false), first);
    EXPECT_EQ(Counts(), "2110");
    bundles.LoadBundle("villain", false);
    bundles.UnloadBundle("hero", false);
    bundles.UnloadBundle("hero", false);
    EXPECT_EQ(Counts(), "0001");
    bundles.UnloadBundle("hero", false);
    bundles.UnloadAllBundles(true);
    EXPECT_EQ(Counts(), "0000");
    EXPECT_NE(bundles.LoadBundle("hero", true), first);
}

TEST_F(Bundles, SyncAndAsyncLoadsReturnTheSameAsset) {
    const auto later = bundles.GetAssetFromBundleAsync<const Sprite>("hero", "Look", true);
    const auto look = bundles.GetAssetFromBundle<const Sprite>("hero", "Look", true); // does not wait for the other
    ASSERT_TRUE(look);
    EXPECT_FALSE(later.done());
    Wait(0.1);
    EXPECT_EQ(later.Result(), look);
    EXPECT_EQ(Counts(), "2220");
    EXPECT_EQ(bundles.GetAssetFromBundleWithSubAssets<const Sprite>("hero", "Look", false).size(), 2);
    EXPECT_FALSE(bundles.GetAssetFromBundle<const Sprite>("hero", "Back", false));
}

TEST_F(Bundles, MissingBundleLoadsOnceItExists) {
    EXPECT_FALSE(bundles.LoadBundle("friend", false));
    const auto failing = bundles.LoadBundleAsync("friend", false);
    auto& scenes = container.Get<ISceneService>();
    const auto scene = scenes.LoadSceneFromBundleAsync("Hut", "friend", LoadSceneMode::Additive, true);
    Wait(0.1);
    EXPECT_THROW(failing.Result(), NullReferenceException);
    EXPECT_THROW(scene.Result(), NullReferenceException);
    Write("bundles/friend/Hut", "{}");
    EXPECT_TRUE(bundles.LoadBundle("friend", false));
}

TEST_F(Bundles, ConcurrentSceneLoadsReturnTheirOwnScene) {
    Write("bundles/hero/Cave", "{}");
    auto& scenes = container.Get<ISceneService>();
    const auto load = [&](const char* name) {
        return scenes.LoadSceneFromBundleAsync(name, "hero", LoadSceneMode::Additive, false);
    };
    const auto before = scenes.GetAllLoadedScenes().front();
    const auto hall = load("Hall"), cave = load("Cave");
    const auto gone = scenes.UnloadSceneAsync(before);
    Wait(0.1);
    EXPECT_EQ(hall.Result()->name, "Hall");
    EXPECT_EQ(cave.Result()->name, "Cave");
    EXPECT_TRUE(scenes.IsSceneLoaded("Cave"));
    EXPECT_FALSE(scenes.IsSceneLoaded("cave"));
    SceneObject::Make("Torch"); // there is still an active scene
}

TEST_F(Bundles, SceneComesFromItsOwnBundleWhereAnotherHasOneOfThatName) {
    Write("bundles/villain/Hall", R"({ "children": [ { "name": "Throne" } ] })");
    auto& scenes = container.Get<ISceneService>();
    for (const std::string bundle : {"hero", "villain", "hero"}) {
        const auto hall = scenes.LoadSceneFromBundleAsync("Hall", bundle, LoadSceneMode::Additive, false);
        Wait(0.2);
        EXPECT_EQ(bool(hall.Result()->Find("Throne")), bundle == "villain");
    }
}

} // namespace Korvane::Client
