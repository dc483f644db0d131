#include "common/data/Files.h"
#include "sandbox/GameData.h"
#include "tests/app/monkey/StartingPoints.h"
#include "tests/client/Navigator.h"
#include "tests/client/Routes.h"
#include "tests/common/GameDataScope.h"
#include <boost/algorithm/string/replace.hpp>
#include <ranges>

namespace Korvane::Client {
using namespace testing;

struct ScreenPictures : TestWithParam<StartingPoint> {};

/// Saves every screen and dialog at 16:9, 4:3 and 21:9, to look at them side by side.
TEST_P(ScreenPictures, DISABLED_AreTaken) {
    const auto& start = GetParam();
    TutorialApp app; // first, because its clock dates the gateway's player
    Sandbox::GatewayOptions options{.player = start.isInTutorial ? Sandbox::NewPlayer() : GetPlayerForRoutes()};
    start.setUpGateway(options);
    const TempFolder data;
    const GameDataScope gameData;
    const Sandbox::LocalGateway gateway(options);
    app.playsTutorial = start.isInTutorial;
    app.SetScreenSize({1280, 720});
    app.Start(data, gateway);
    start.walkThere(app);
    app.Wait(2);
    for (const int width : {1280, 960, 1680}) {
        app.SetScreenSize({width, 720});
        app.Wait(0.5);
        app.Picture(start.name + "-" + std::to_string(width));
    }
}
INSTANTIATE_TEST_SUITE_P(, ScreenPictures, ValuesIn(GetStartingPoints()), PrintToStringParamName());

/// What the game's own data doesn't have: players' names in ten scripts, and a chest with 20 kinds of contents.
TEST(ScreenPicturesOfAServer, DISABLED_AreTaken) {
    static constexpr std::pair<const char*, const char*> names[] = {
        {"Wobbly Wilma", "王小明 Leo"},       {"Sir Maybe", "さくらんぼ太郎"},   {"Greta von Crumb", "김민수 최고"},
        {"Two-Sock Tom", "محمد الكبير ٧"},    {"Nearly Norbert", "דוד המלך 99"}, {"Auntie Gravy", "สมชาย กี่ปู่"},
        {"Count Backwards", "राहुल शर्मा Jr."}, {"Lady Leftover", "Иван Грозный"}, {"Big Little Lou", "Νίκος ο Μέγας"},
        {"Professor Porridge", "გიორგი"}};
    const TempFolder data, extraData;
    const GameDataScope gameData;
    App app;
    Sandbox::GatewayOptions options{.extraData = {extraData.path}, .player = GetPlayerForRoutes()};
    const auto resources = Sandbox::LoadGameData(options.dataFolder)->Resources.GetAll();
    json::object weights;
    for (const auto& resource : resources | std::views::take(20)) weights[resource->Id] = 1;
    const json::object contents{{"Amount", {10, 20}}, {"Weights", weights}};
    ReplaceFile(extraData.path / "loottables.json",
                ToJson(json::value{{{"Id", "loot_drawer"}, {"Items", {contents}}}}));
    Sandbox::LocalGateway gateway(options);
    gateway.Rewrite("*", [](std::string body) {
        for (const auto& [old, name] : names) boost::replace_all(body, old, name);
        return body;
    });
    app.SetScreenSize({1280, 720});
    app.Start(data, gateway);
    app.EnterHub();
    const Navigator navigator{app};
    for (const auto& route : GetRoutes()) {
        if (route.screen != UiId::LeaderboardDialog && route.screen != UiId::PurchaseConfirmationDialog) continue;
        navigator.Open(route);
        for (const int width : {1280, 960}) {
            app.SetScreenSize({width, 720});
            app.Wait(1);
            app.AddToStrip();
            app.DragFrom({width * 0.6, 300}, {0, 290}, 1);
            app.Wait(1);
            app.AddToStrip();
            app.SaveStrip("Server" + std::string(NameOf(route.screen)) + "-" + std::to_string(width));
            app.DragFrom({width * 0.6, 300}, {0, -300}, 1);
        }
        navigator.GoHome();
    }
}

} // namespace Korvane::Client
