#include "client/presentation/heroes/ViewLoaders.h"
#include "client/presentation/rewards/ChestView.h"
#include "client/services/gacha/GachaService.h"
#include "client/services/payment/PaymentService.h"
#include "client/services/shop/ShopScreenState.h"
#include "client/store/gifts/DailyGiftService.h"
#include "client/store/merchant/MerchantService.h"
#include "client/store/shop/confirmation/ShopOfferConfirmationDialogView.h"
#include "client/store/shop/products/ProductIconFactory.h"
#include "common/events/SignalBus.h"
#include "engine/device/Preferences.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"
#include "tests/client/store/ShopTest.h"
#include <boost/algorithm/string/replace.hpp>
#include <fmt/format.h>
#include <gmock/gmock.h>

namespace Korvane::Client {
using namespace std::chrono_literals;

struct ShopScreenTest : ShopTest {
    static Model::PlayerMerchant StockOf(App& app, const std::string& currency) {
        return app.Await(GetService<MerchantService>().GetByResourceIdAsync(currency));
    }
    void Confirm() {
        DoubleTap("Buy");
        EXPECT_FALSE(IsOpen(UiId::ShortSpinnerOverlay));
    }
};

TEST_F(ShopScreenTest, GachaSendsNothingUntilItCanBePaidAndIsUnlocked) {
    Begin();
    OpenShop("Gacha");
    TapOn(Tile("Gacha", 2));
    EXPECT_EQ(Topmost(), UiId::ShopScreen);
    TapOn(Tile("Gacha", 1));
    Confirm();
    See("Find resources playing dungeons or find sweet deals in the shop!");
    TapAndWait("OK");

    GoTo("Sunbeads");
    TapOn(Tile("Sunbeads", 0), 2);
    EXPECT_EQ(Has("currency_hard"), 140);
    GoTo("Gacha");
    TapOn(Tile("Gacha", 1));
    GoBack();
    EXPECT_EQ(Has("currency_hard"), 140);
    TapOn(Tile("Gacha", 1), 2);
    Confirm();
    CloseRewards();
    EXPECT_EQ(Has("currency_hard"), 60);
    GoBack();
    EXPECT_EQ(Topmost(), UiId::MainScreen);
}

TEST_F(ShopScreenTest, MerchantSellsOnceAndRestocksForSunbeads) {
    Begin();
    const auto stock = StockOf(*this, "currency_soft"), otherStock = StockOf(*this, "currency_hard");
    const auto goods = stock.Items[0]->ResourceQuantity;
    const auto owned = Has(goods.ResourceId);
    OpenShop("Wicker");
    EXPECT_EQ(TextIn(Tile("Wicker", 0), "Owned"), "You own: <color=#BAFFFD>" + std::to_string(owned) + "</color>");
    const auto price = std::stoi(TextIn(Tile("Wicker", 0), "Price/Amount"));
    TapOn(Tile("Wicker", 0), 2);
    EXPECT_EQ(TextOf(UiId::PurchaseConfirmationMerchantDialog, "Title"), TextIn(Tile("Wicker", 0), "Name"));
    Confirm();
    EXPECT_EQ(Has(goods.ResourceId), owned + goods.Quantity);
    EXPECT_EQ(Has("currency_soft"), 500 - price);
    EXPECT_TRUE(Tile("Wicker", 0).Find("Stamp")->active());
    EXPECT_EQ(TimesHeard("UI_Shop_Purchase"), 1);

    TapOn(In(UiId::ShopScreen, "WickerStall/Refresh"), 2);
    EXPECT_EQ(Has("currency_hard"), 50);
    EXPECT_FALSE(Tile("Wicker", 0).Find("Stamp")->active());
    EXPECT_EQ(StockOf(*this, "currency_hard").Items[0]->Id, otherStock.Items[0]->Id);

    clock.Advance(6h); // the next stock costs nothing, even before the stall has asked for it
    TapOn(In(UiId::ShopScreen, "WickerStall/Refresh"));
    EXPECT_EQ(Has("currency_hard"), 50);
    EXPECT_THAT(TextOf(UiId::ShopScreen, "WickerStall/Restock/Time"), testing::AnyOf("06h 00m", "05h 59m"));
}

TEST_F(ShopScreenTest, CocoaCostsTwentyButtonsACupAndTheStockRenewsAfterSixHours) {
    Begin();
    OpenShop("Wicker");
    const auto findCocoa = [] {
        for (auto& tile : In(UiId::ShopScreen, "WickerStall/Tiles").children())
            if (TextIn(tile, "Name") == "Cocoa") return Ref<SceneObject>(tile);
        return Ref<SceneObject>();
    };
    for (int stock = 0; stock < 10 && (stock == 0 || !findCocoa()); ++stock) {
        const auto requests = CountRequests("GET player/merchant/wicker");
        clock.Advance(6h);
        Wait(31);
        EXPECT_EQ(CountRequests("GET player/merchant/wicker"), requests + 1);
    }
    const auto cups = std::stoi(TextIn(*findCocoa(), "Quantity").substr(2));
    const auto owned = Has("item_xp_potion");
    TapOn(*findCocoa());
    const auto asked = [](const char* path) { return TextOf(UiId::PurchaseConfirmationMerchantDialog, path); };
    EXPECT_EQ(asked("Quantity"), fmt::format("x{}", cups));
    EXPECT_EQ(asked("Buy/Amount"), std::to_string(20 * cups));
    Confirm();
    EXPECT_EQ(Has("currency_soft"), 500 - 20 * cups);
    EXPECT_EQ(Has("item_xp_potion"), owned + cups);
}

TEST_F(ShopScreenTest, PricesFollowTheBalance) {
    Begin(NewPlayer().Has("currency_hard", 0));
    OpenShop("Beads");
    const auto countRedPrices = [] {
        return std::ranges::count_if(
            std::array{"BeadsStall/Tiles/Price", "BeadsStall/Refresh", "WickerStall/Refresh"}, [](const auto* path) {
                return In(UiId::ShopScreen, path).Find("Amount")->template Get<Label>()->color != Color();
            });
    };
    EXPECT_EQ(countRedPrices(), 3);
    TapOn(Tile("Beads", 0));
    See("Not Enough Resources!");
    GoTo("Sunbeads");
    TapOn(Tile("Sunbeads", 1));
    EXPECT_EQ(countRedPrices(), 0);
}

TEST_F(ShopScreenTest, MoneyThatExpiresWithTheMonthBuysNothingAfterwards) {
    BeginWithData("resources.json",
                  R"([{ "Id": "currency_soft", "Name": "Buttons", "Start": 500, "ResetRate": "Monthly" }])");
    OpenShop("Wicker");
    Pass(std::chrono::days(31));
    EXPECT_EQ(Has("currency_soft"), 0);
    TapOn(Tile("Wicker", 0));
    See("Not Enough Resources!");
}

TEST_F(ShopScreenTest, LastStallReachesTheLeftEdgeAlsoAfterTheLayoutIsRebuilt) {
    Begin(NewPlayer().Level(3));
    OpenShop("Pass");
    TapOn(Tile("Pass", 0));
    Confirm();
    GoTo("Gifts");
    auto& stalls = In(UiId::ShopScreen, "Stalls");
    EXPECT_NEAR(-stalls.position.x, In(UiId::ShopScreen, "GiftsStall").AnchoredPosition().x, 1);
    EXPECT_NEAR(stalls.rect().size.x + stalls.position.x, In(UiId::ShopScreen, "Scroll").rect().size.x, 41); // one gap
}

TEST_F(ShopScreenTest, OfferThatExpiresDuringTheConfirmationIsNotBought) {
    Begin();
    OpenShop("Offers");
    TapOn(Tile("Offers", 0));
    Pass(std::chrono::days(7));
    Confirm();
    See("This offer has just ended.");
    EXPECT_EQ(CountRequests("POST platform/payment/1/purchase"), 0);
    EXPECT_EQ(TextIn(Tile("Offers", 0), "Expiry/Time"), "Expired");
    EXPECT_FALSE(Tile("Offers", 0).GetInChildren<Button>()->interactable);
}

TEST_F(ShopScreenTest, ClosedQuestionBuysNothing) {
    Begin();
    OpenShop("Offers");
    for (const auto* stall : {"Offers", "Wicker"}) {
        GoTo(stall);
        TapOn(Tile(stall, 0));
        TapAndWait("Close");
        EXPECT_EQ(Topmost(), UiId::ShopScreen);
    }
    EXPECT_THAT(gateway->Requests(), testing::Not(testing::Contains(testing::HasSubstr("/purchase"))));
}

struct ConfirmationTest : ShopTest {
    static ShopOfferConfirmationDialogView& Open() {
        return ui().CreateAndShow<ShopOfferConfirmationDialogView>(UiId::PurchaseConfirmationDialog);
    }
    static std::vector<std::string> Amounts() {
        std::vector<std::string> amounts;
        for (const auto& item : In(UiId::PurchaseConfirmationDialog, "Rewards").children())
            amounts.push_back(TextIn(item, "Amount"));
        return amounts;
    }
    /// With that text replaced in the loot tables.
    void BeginWithLoot(const std::string& original, const std::string& replacement) {
        gateway.emplace();
        gateway->Rewrite("loottables",
                         [=](std::string body) { return boost::replace_all_copy(body, original, replacement); });
        Start(data, *gateway);
        EnterHub();
    }
};

TEST_F(ConfirmationTest, ListsTokensFirst) {
    Begin();
    const auto answer = Open().ShowAsync(
        IProduct{.Resources = {{"item_xp_potion", 4}, {"currency_soft", 3}, {"token_bram", 1}, {"currency_hard", 2}}});
    Wait(0.7);
    EXPECT_THAT(Amounts(), testing::ElementsAre("1", "2", "3", "4"));
    GoBack();
    EXPECT_FALSE(Await(answer));
}

TEST_F(ConfirmationTest, ShowsAGroupOfLootAsItsResource) {
    BeginWithLoot(R"("ResourceId":"item_xp_potion")", R"("ResourceId":"item_xp_potion","Items":[
        {"ResourceId":"token_bram","MinAmount":2,"MaxAmount":3},
        {"ResourceId":"token_fenna","MinAmount":6,"MaxAmount":20}])");
    Open().ShowAsync(*GetService<GachaService>().Get("drawer"));
    EXPECT_THAT(Amounts(), testing::ElementsAre("3-5", "3-5", "3-5", "3-5", "3-5", "3-5", "3-5", "2-20"));
    Wait(0.7);
    GoBack();
    OpenShop("Gifts");
    EXPECT_EQ(TextIn(Tile("Gifts", 2), "Name"), "Cocoa");
}

TEST_F(ConfirmationTest, ShowsAFixedAmountAsARangeAndRefusesARepeatedResource) {
    BeginWithLoot("item_xp_potion", "token_bram"); // in the drawer, beside Bram's own
    Open().ShowAsync(*GetService<GachaService>().Get("wardrobe"));
    EXPECT_EQ(Amounts(), (std::vector<std::string>{"6-10", "6-10", "6-10", "6-10", "6-10", "6-10", "3-3"}));
    Wait(0.7);
    GoBack();
    EXPECT_THROW(Await(Open().ShowAsync(*GetService<GachaService>().Get("drawer"))), ArgumentException);
}

TEST_F(ConfirmationTest, ManyKindsScrollAndLeaveTheButtonsInReach) {
    Begin();
    IProduct product;
    for (const auto& resource : GetService<Gateway::ApiGatewayClient>().Blueprints().ResourceRepository->GetAll())
        product.Resources[resource->Id] = 1;
    ASSERT_GT(product.Resources.size(), 20);
    const auto answer = Open().ShowAsync(product);
    Wait(0.7);
    auto tiles = In(UiId::PurchaseConfirmationDialog, "Rewards").children();
    auto& last = tiles[product.Resources.size() - 1];
    EXPECT_LT(ScreenCenter(last).y, 0);
    DragFrom(ScreenCenter(tiles[0]), {0, 2000});
    Wait(1);
    EXPECT_GT(ScreenCenter(last).y, ScreenCenter(In(UiId::PurchaseConfirmationDialog, "Buy")).y);
    Tap("Close");
    EXPECT_FALSE(Await(answer));
}

TEST_F(ConfirmationTest, ClosesBeforeItFails) {
    Begin();
    const auto answer = Open().ShowAsync(IProduct{.Resources = {{"no_such_resource", 1}}});
    EXPECT_THROW(Await(answer), ArgumentNullException);
    EXPECT_EQ(Topmost(), UiId::MainScreen);
}

TEST_F(ShopScreenTest, RestockDuringTheConfirmationBuysNothing) {
    Begin();
    OpenShop("Wicker");
    TapOn(Tile("Wicker", 0));
    clock.Advance(6h);
    Wait(31);
    Confirm();
    See("Too late, the stock has changed!");
    EXPECT_EQ(Has("currency_soft"), 500);
    EXPECT_EQ(Topmost(), UiId::ShopScreen);
    // The new stock may arrive in the frame of its request or in the next.
    EXPECT_THAT(TextOf(UiId::ShopScreen, "WickerStall/Restock/Time"), testing::AnyOf("06h 00m", "05h 59m"));
}

TEST_F(ShopScreenTest, OfferSellsUpToItsCapAndConfirmsWithTheCurrentCount) {
    Begin();
    OpenShop("Offers");
    for (const auto* left : {"3", "2", "1"}) {
        TapOn(Tile("Offers", 1));
        EXPECT_EQ(TextOf(UiId::PurchaseConfirmationDialog, "Left"),
                  std::string("<color=#00FF00FF>") + left + "</color>/3");
        Confirm();
        See("15 × Red Yarn, 15 × Blue Yarn, 15 × Green Yarn,\n15 × Purple Yarn, 15 × Yellow Yarn, 3 × Golden Needle");
        EXPECT_EQ(TextIn(Tile("Offers", 1), "Left"), fmt::format("{}/3", *left - '1'));
        EXPECT_EQ(Tile("Offers", 1).Find("Stamp")->active(), *left == '1'); // "SOLD"
    }
    EXPECT_EQ(Has("ascension_catalyst"), 9);
    TapOn(Tile("Offers", 1));
    EXPECT_EQ(Topmost(), UiId::ShopScreen);
}

TEST_F(ShopScreenTest, FailedPurchaseSaysSoAndACanceledOneNothing) {
    Begin();
    OpenShop("Sunbeads");
    gateway->Fail("platform/payment/1/purchase", {.status = 409, .name = "ErrorOperationCanceled"});
    TapOn(Tile("Sunbeads", 0));
    EXPECT_EQ(Topmost(), UiId::ShopScreen);
    Wait(0.5);
    gateway->Fail("platform/payment/1/purchase", {.status = 403});
    TapOn(Tile("Sunbeads", 0));
    See("Network Error!");
    EXPECT_EQ(failures.Take().size(), 1);
}

TEST_F(ShopScreenTest, EveryProductHasItsIcon) {
    Begin();
    const auto products = Await(GetService<IPaymentService>().GetProductsAsync());
    EXPECT_FALSE(products.empty());
    for (const auto& product : products)
        EXPECT_TRUE(GetService<IProductIconFactory>().Create(product.Icon)) << product.Name;
}

TEST_F(ShopScreenTest, SkipsAProductThatCannotBeFiled) {
    Begin();
    const auto chest = [](std::optional<std::uint32_t> amount) {
        return std::make_shared<IProduct>(IProduct{.Category = ProductCategory::Chest,
                                                   .Id = Guid::New(),
                                                   .Amount = amount,
                                                   .Tag = "Scripted",
                                                   .IsFtueProduct = true});
    };
    ui().CreateAndShow(UiId::ShopScreen, ShopScreenState{.AdditionalProducts = {chest({}), chest(1)}});
    Wait(1);
    EXPECT_EQ(failures.Take().size(), 1);
    EXPECT_EQ(Tile("Gacha", 0).tag, "Scripted");
    See("GiftsTab");
}

TEST_F(ShopScreenTest, OpensOnTheFirstCategoryWhenTheWantedOneIsHidden) {
    Begin();
    gateway->Rewrite("payments/catalog", [](const auto&) { return R"({ "Products": [] })"; });
    ui().CreateAndShow(UiId::ShopScreen, ShopScreenState{.InitialCategory = ShopCategoryId::Resources});
    Wait(1.5);
    EXPECT_FALSE(Sees("SunbeadsTab"));
    EXPECT_TRUE(In(UiId::ShopScreen, "WickerTab/Caption").active());
}

TEST_F(ShopScreenTest, PipGoesOutOnceTheOffersAreSeen) {
    Begin();
    Preferences::Set("SeenShopOfferIds", "not an id");
    Await(GetService<IDailyGiftService>().ClaimGiftAsync(0));
    GetService<ISignalBusAdapter>().Fire(ShopClosedSignal());
    Wait(0.2);
    EXPECT_TRUE(In(UiId::MainScreen, "ShopButton/Pip").active());
    OpenShop("Offers");
    GoBack();
    EXPECT_FALSE(In(UiId::MainScreen, "ShopButton/Pip").active());
}

TEST_F(ShopScreenTest, GachaScreenShowsChancesAndDraws) {
    Begin(NewPlayer().Level(10).Finished("harbour_12").Has("currency_hard", 200));
    TapAndWait("GachaButton");
    TapOn(In(UiId::GachasMainScreen, "DrawerGacha/Info"));
    See("Cocoa: 10%");
    TapOn(In(UiId::GachasMainScreen, "WardrobeGacha/Info"));
    See("Epic tokens: 35.9%"); // 24 % by weight; each of the three heroes comes at the latest in 12 draws
    for (const auto* gacha : {"DrawerGacha", "WardrobeGacha"}) {
        Press(Key::Escape);
        EXPECT_FALSE(In(UiId::GachasMainScreen, std::string(gacha) + "/Chances").active());
    }
    TapOn(In(UiId::GachasMainScreen, "TrunkGacha/Open"));
    Confirm();
    for (const std::string_view chest : {"Parcel", "Drawer", "Wardrobe", "Trunk"})
        EXPECT_EQ(world.Find<ChestView>()->object().Find(chest)->active(), chest == "Trunk") << chest;
    CloseRewards();
    EXPECT_EQ(Has("currency_hard"), 0);
    See("Result");
}

TEST_F(ShopScreenTest, MerchantsLoadFromTheirBundles) {
    Begin();
    for (const auto* assetsId : {"Wicker", "Beads"})
        EXPECT_TRUE(MerchantViewLoader().Load(assetsId).object().Find("Head"));
}

TEST(Products, CategoryIsANameOrANumber) {
    using enum ProductCategory;
    for (const auto& [text, expected] : {std::pair{"Offer", Offer}, {"2", Offer}, {"offer", Unknown}, {"5", Unknown}}) {
        Billing::IProduct product;
        product.Properties["category"] = text;
        EXPECT_EQ(GetCategory(product), expected) << text;
    }
}

} // namespace Korvane::Client
