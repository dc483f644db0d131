#include "client/foundation/messages/Messages.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/main/scene/MerchantShopProductViewFactory.h"
#include "client/services/gates/FeatureGateService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/tutorial/FtueService.h"
#include "client/widgets/ParticleSystemPoolable.h"
#include "client/widgets/controls/FeatureGatedButton.h"
#include "client/widgets/controls/Tab.h"
#include "client/widgets/indicators/DefaultProgressBar.h"
#include "client/widgets/indicators/PipPresenterBase.h"
#include "client/widgets/indicators/StarsProgressBar.h"
#include "client/widgets/indicators/TimerView.h"
#include "client/widgets/lists/ExpandableResources.h"
#include "client/widgets/resources/PlayerResourceItem.h"
#include "client/widgets/resources/ResourceCostView.h"
#include "client/widgets/shop/ShopItemView.h"
#include "client/widgets/shop/ShopScreen.h"
#include "engine/assets/Resources.h"
#include "engine/assets/Types.h"
#include "model/store/Merchant.h"
#include "tests/client/LateGateway.h"
#include "tests/client/TempContent.h"
#include "tests/client/main/HubTest.h"

namespace Korvane::Client {
using namespace testing;
using namespace std::chrono_literals;

/// Widgets in the middle of the running hub.
struct WidgetsTest : HubTest {
    const TempContent content;
    int templates = 0;
    WidgetsTest() { Begin(); }

    SceneObject& Make(const std::string& text) {
        const auto path = "parts/Test" + std::to_string(++templates);
        content.Write(path, text);
        auto& made = Copy(Content::Get().Template(path), ui().Current()->object());
        Frame();
        return made;
    }
    static std::string Text(const SceneObject& object, std::string_view path) {
        return object.Find(path)->Get<Label>()->text;
    }
    static ResourceModel Balance(const std::string& id) { return GetService<IResourceFacade>().Get(id); }
    static void SetBalance(const std::string& id, std::int64_t amount) {
        const auto balance = std::make_shared<PlayerResource>();
        balance->ResourceId = id;
        balance->Amount = amount;
        balance->CreatedAt = DateTimeProvider::Current().UtcNow(); // or the next tick would recharge it in full
        GetService<IResourceFacade>().UpdateWithResults({balance}, AnalyticsEventSource::MerchantShop);
    }
};

TEST_F(WidgetsTest, CostButtonFollowsTheBalance) {
    auto& button = Make(
        R"({ "name": "Cost", "use": "parts/CostButton", "ResourceCostView": { "_unavailableFormat": "{0} of {1}" } })");
    const auto view = button.Get<ResourceCostView>();
    int clicks = 0;
    const auto counting = view->Clicked.Subscribe([&] { ++clicks; });
    view->Set(Balance("currency_hard"), 61);
    SetBalance("currency_soft", 61);
    EXPECT_EQ(Text(button, "Amount"), "60 of 61");
    TapAndWait("Cost");
    EXPECT_EQ(Topmost(), UiId::GenericDialog);
    TapAndWait("First");

    SetBalance("currency_hard", 61);
    EXPECT_EQ(Text(button, "Amount"), "61");
    Tap("Cost");
    EXPECT_EQ(clicks, 1);
}

TEST_F(WidgetsTest, NewCounterShowsTheRechargeTimeAtOnce) {
    SetBalance("energy_campaign", 10);
    auto& counter = Make(R"({ "use": "parts/Counter" })");
    counter.Get<ResourceView>()->Set(Balance("energy_campaign"));
    EXPECT_THAT(Text(counter, "Recharge"), StartsWith("Next Breakfast in: "));
    counter.Get<ResourceView>()->Set(Balance("currency_soft"));
    EXPECT_FALSE(counter.Find("Recharge")->active());
}

TEST_F(WidgetsTest, CounterCountsUpFromTheOldAmount) {
    auto& counter = Make(R"({ "use": "parts/Counter" })");
    counter.Get<ResourceView>()->Set(Balance("currency_soft"));
    SetBalance("currency_soft", 900);
    EXPECT_EQ(Text(counter, "Amount"), "500");
    Wait(1);
    EXPECT_EQ(Text(counter, "Amount"), "900");
}

TEST_F(WidgetsTest, PlayerResourceItemFollowsOnlyItsResource) {
    auto& item = Make(R"({ "use": "parts/Tile",
        "PlayerResourceItem": { "_text": "Amount", "_icon": "Icon", "_updateOnStart": true, "_resourceId": "currency_hard" } })");
    SetBalance("currency_hard", 1234);
    SetBalance("currency_soft", 7);
    EXPECT_EQ(Text(item, "Amount"), "1 234");
    EXPECT_THROW(item.Get<PlayerResourceItem>()->SetResource({}), ArgumentException);
}

TEST_F(WidgetsTest, GatedButtonSaysHowManyLevelsAreMissing) {
    auto& button = Make(R"({ "use": "parts/GatedButton", "gate": "Leaderboard",
        "FeatureGatedButton": { "_lockedTextFormatting": "<UNTIL_UNLOCK> to <REQUIRED_LEVEL>" } })");
    button.Get<FeatureGatedButton>()->Initialize({}, {});
    EXPECT_EQ(Text(button, "Level"), "3 to 4");
    auto& profile = GetService<IPlayerProfileService>().Model();
    auto player = std::make_shared<Model::PlayerProfile>(profile.Player());
    player->Level = 3;
    profile.PlayerProfile.Set(player);
    button.Get<FeatureGatedButton>()->UpdateText();
    EXPECT_EQ(Text(button, "Level"), "1 to 4");
}

TEST_F(WidgetsTest, TokenBarAndStarsStayWithinTheirRange) {
    auto& bar = Make(R"({ "use": "parts/TokenBar" })");
    const struct {
        bool isMax;
        int owned, needed;
        const char* text;
        float fill;
    } cases[] = {
        {false, 3, 10, "3/10", 0.3f}, {false, 12, 10, "12/10", 1}, {false, 0, 0, "0/0", 1}, {true, 3, 10, "MAX", 1}};
    for (const auto& [isMax, owned, needed, text, fill] : cases) {
        bar.Get<DefaultProgressBar>()->SetTokensPresentation(isMax, owned, needed);
        EXPECT_EQ(Text(bar, "Text"), text);
        EXPECT_FLOAT_EQ(bar.Get<Slider>()->value(), fill);
    }
    EXPECT_THROW(bar.Get<DefaultProgressBar>()->SetProgress(1.5f), ArgumentException);

    auto& stars = Make(R"({ "use": "parts/StarBar" })");
    stars.Get<StarsProgressBar>()->SetProgress(3);
    EXPECT_NE(stars.Find("Star3")->Get<Image>()->color, stars.Find("Star4")->Get<Image>()->color);
    for (const auto& [progress, popped] : {std::pair(0, "Star1"), {9, "Star7"}}) {
        stars.Get<StarsProgressBar>()->SetProgress(progress);
        stars.Get<StarsProgressBar>()->PlayEffect();
        Wait(0.15);
        EXPECT_GT(stars.Find(popped)->scale.x, 1.5f);
        Wait(0.6);
        EXPECT_EQ(stars.Find(popped)->scale.x, 1);
    }
}

TEST_F(WidgetsTest, BannerWinsOverThePipAndTheTutorialOverBoth) {
    struct Presenter : PipPresenterBase {
        using PipPresenterBase::PipPresenterBase, PipPresenterBase::View;
        bool wantsBanner = false;
        bool ShouldEnablePip() override { return true; }
        bool ShouldEnableBanner() override { return wantsBanner; }
    } presenter(GetService<FtueService>());
    ComponentTypes::Add<PipView>();
    auto& button = Make(R"({ "use": "parts/FeatureButton", "PipView": { "_pip": "Pip", "_banner": "Banner" } })");
    presenter.View = button.Get<IPipView>();
    const auto badges = [&] {
        presenter.UpdateStatus();
        return std::pair(button.Find("Pip")->active(), button.Find("Banner")->active());
    };
    EXPECT_THAT(badges(), Pair(true, false));
    presenter.wantsBanner = true;
    EXPECT_THAT(badges(), Pair(false, true));
    Resources::Load<FtueSteps>("Ftue/FtueSteps")->Steps = {{.Id = "pending", .BehaviourList = {{}}}};
    GetService<FtueService>().CreateModel();
    EXPECT_THAT(badges(), Pair(false, false));
}

TEST_F(WidgetsTest, TimerKeepsTimeWhileTheMachineSleepsAndEndsOnce) {
    auto& timer = Make(R"({ "use": "parts/Timer", "LeaderboardTimerView": { "_timerText": "Time" } })");
    const auto start = [&](TimeSpan span) {
        timer.Get<TimerView>()->Initialize(clock.UtcNow() + span);
        Frame();
    };
    start(27h + 20min);
    EXPECT_EQ(Text(timer, "Time"), "Ends in: 1d 3h");
    start(1h + 1s);
    EXPECT_EQ(Text(timer, "Time"), "Ends in: 0d 1h");
    Wait(1.5);
    EXPECT_EQ(Text(timer, "Time"), "Ends in: 59 minutes");
    clock.Advance(30min);
    const DateShift changed(24h); // the device's date is not the game's
    Frame();
    EXPECT_EQ(Text(timer, "Time"), "Ends in: 29 minutes");
    start(1s);
    Wait(1.5);
    EXPECT_EQ(Text(timer, "Time"), "Event Finished");
    timer.Find("Time")->Get<Label>()->text = "untouched";
    Frame();
    EXPECT_EQ(Text(timer, "Time"), "untouched");
}

TEST_F(WidgetsTest, TabsReportOnlyANewSelection) {
    auto& row = Make(R"({ "name": "Tabs", "ToggleGroup": {}, "Row": {}, "children": [
        { "name": "Left", "use": "parts/Tab", "on": true, "Toggle": { "group": "/Tabs" } },
        { "name": "Right", "use": "parts/Tab", "Toggle": { "group": "/Tabs" } } ] })");
    const auto tabs = row.GetAllInChildren<Tab>();
    std::vector<int> selected;
    for (int i : {0, 1}) tabs[i]->Set(i, [&](int index) { selected.push_back(index); });
    const auto selectedLook = row.Find("Left")->Get<Image>()->sprite;
    for (const auto* tab : {"Left", "Right", "Right"}) Tap(tab);
    EXPECT_THAT(selected, ElementsAre(1));
    EXPECT_FALSE(tabs[0]->Toggle().on());
    EXPECT_NE(row.Find("Left")->Get<Image>()->sprite, selectedLook);

    row.SetActive(false);
    tabs[0]->SetDefault();
    EXPECT_THAT(selected, ElementsAre(1));
    EXPECT_EQ(row.Find("Left")->Get<Image>()->sprite, selectedLook);
}

TEST_F(WidgetsTest, ParticleEffectReturnsToItsPoolWhenItHasPlayed) {
    auto& pools = GetService<IGameObjectPoolService>();
    pools.AddPool(*Make(R"({ "ParticleSystem": { "burst": 3, "duration": 0.1, "playWhenEnabled": false },
                             "ParticleSystemPoolable": { "_particleSystem": "." } })")
                       .Get<ParticleSystemPoolable>());
    const auto effect = pools.GetObject<ParticleSystemPoolable>();
    effect->Play();
    Wait(0.7);
    effect->Play();
    Wait(0.7);
    EXPECT_TRUE(effect->object().active());
    Wait(0.7);
    EXPECT_FALSE(effect->object().active());
    EXPECT_EQ(pools.GetObject<ParticleSystemPoolable>(), effect);
}

TEST_F(WidgetsTest, ShopItemCanBeTappedUntilItIsSold) {
    const auto item = std::make_shared<PlayerMerchantItem>();
    item->ResourceQuantity = {"item_xp_potion", 60};
    auto& tile = MerchantShopProductViewFactory(GetService<IDiContainerAdapter>(), GetService<IResourceFacade>(),
                                                "UI/Shop/ShopItem")
                     .Create(ui().Current()->object(), item, "currency_soft");
    Frame();
    EXPECT_EQ(Text(tile.object(), "Quantity"), "x 60");
    EXPECT_EQ(Text(tile.object(), "Amount"), "1200");
    See("You own: <color=#BAFFFD>10</color>");
    int taps = 0;
    tile.OnClick = [&](ShopItemView& view, const auto& tapped) {
        taps += tapped == item;
        view.SetState(true);
    };
    Tap("Cocoa");
    Tap("Cocoa");
    EXPECT_EQ(taps, 1);
    EXPECT_FALSE(Sees("x 60"));
}

TEST_F(WidgetsTest, OlderShopScreenSelectsTabsByButtonId) {
    auto& shop = Make(R"({ "ShopScreen": { "_shopTabs": ["One", "Two"] }, "Row": {}, "children": [
        { "name": "One", "use": "gallery/widgets/ShopTab", "on": true },
        { "name": "Two", "use": "gallery/widgets/ShopTab", "id": "ShopTab2" } ] })");
    shop.Get<ShopScreen>()->Initialize("Shop");
    const auto selected = [&] {
        return std::pair(shop.Find("One/Selected")->active(), shop.Find("Two/Selected")->active());
    };
    Tap("Two");
    GetService<ITinyMessengerService>().Publish(ButtonEventMessage("Other1"));
    EXPECT_THAT(selected(), Pair(false, true));
    GetService<ITinyMessengerService>().Publish(ButtonEventMessage("ShopTab3"));
    EXPECT_THAT(selected(), Pair(false, false));
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("Unhandled shop tab index: 2, Tab id: ShopTab3")));
}

TEST_F(WidgetsTest, ExpandableListReturnsToItsSizeAlsoWhenInterrupted) {
    auto& root = Make(R"({ "use": "parts/ExpandableResources" })");
    const auto list = root.Get<ExpandableResources>();
    std::vector<bool> changes;
    list->Initialize([&](bool isOpen) { changes.push_back(isOpen); });
    const auto fill = [&](int count) {
        list->ResetResources();
        list->SetResources(std::vector(count, Balance("currency_soft").Blueprint));
        Frame();
    };
    fill(5);
    EXPECT_FALSE(Sees("More"));
    fill(16);
    EXPECT_EQ(root.GetAllInChildren<ResourceItem>().size(), 16u);

    const auto viewport = root.Find("Viewport");
    const auto closed = viewport->WorldCorners();
    Tap("More");
    Tap("More");
    TapAndWait("More");
    EXPECT_NEAR(viewport->WorldCorners()[0].y, closed[0].y, 0.01f);
    EXPECT_GT(viewport->WorldCorners()[1].y, closed[1].y + 100);
    Drag("Viewport", {0, 150});
    EXPECT_LT(viewport->Get<ScrollView>()->positionY(), 0.9f);
    TapAndWait("More");
    EXPECT_EQ(viewport->WorldCorners(), closed);
    EXPECT_NEAR(viewport->Get<ScrollView>()->positionY(), 1, 0.001f);
    EXPECT_THAT(changes, ElementsAre(true, false, true, false));
}

TEST_F(WidgetsTest, BackgroundAndContainerFollowTheScrolling) {
    auto& strip =
        Make(R"({ "size": [600, 200], "RawImage": {}, "ScrollView": { "content": "Content", "horizontal": true },
        "MainSceneBackgroundController": { "_image": ".", "_scrollRect": ".", "_contentRect": "Content" },
        "ScrollViewElementContainerScaler": { "_scrollRect": ".", "_scrollRectContent": "Content", "_parent": "Parent", "_child": "Child" },
        "children": [ { "name": "Content", "anchor": "left", "Row": {}, "children": [
            { "name": "Parent", "size": [2000, 200], "children": [ { "name": "Child", "size": [1950, 200] } ] } ] } ] })");
    strip.Find("Child")->size.x = 2450;
    strip.Get<ScrollView>()->SetPositionX(1);
    Frame();
    EXPECT_FLOAT_EQ(strip.Find("Content")->rect().size.x, 2500);
    EXPECT_NEAR(strip.Get<RawImage>()->uvRect.min.x, 0.1f, 1e-4f);
}

} // namespace Korvane::Client
