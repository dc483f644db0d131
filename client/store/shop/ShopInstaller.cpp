/*
 * Wires the shop into the dependency container and the engine. InstallShop and InstallDailyGifts
 * only describe how services, presenters and factories are made; apart from the signal bus,
 * nothing is fetched until somebody asks for it. RegisterShop adds the view classes to the
 * component types and needs no container. A new kind of tile usually touches several of these
 * places: its template, its presenter's binding and its view's registration.
 */
#include "client/store/shop/ShopInstaller.h"
#include "client/foundation/assets/ResourceLoader.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/time/IDateTimeService.h"
#include "client/foundation/time/InternetConnectionService.h"
#include "client/heroes/rewards/items/RewardItemFactory.h"
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "client/services/battlepass/BattlePassService.h"
#include "client/services/dungeons/DungeonService.h"
#include "client/services/loot/LootTableService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/time/ITimekeeperAdapter.h"
#include "client/services/tutorial/FtueService.h"
#include "client/store/battlepass/purchase/BattlePassPurchaseViewLoader.h"
#include "client/store/gacha/GachaProductClickedCommand.h"
#include "client/store/gacha/GachaRequirements.h"
#include "client/store/gacha/ShopCategoryGachaView.h"
#include "client/store/gacha/ShopProductGachaView.h"
#include "client/store/gifts/DailyGiftAnalytics.h"
#include "client/store/gifts/ShopDailyGiftCategoryView.h"
#include "client/store/gifts/ShopDailyGiftProductClickedCommand.h"
#include "client/store/merchant/ShopMerchantCategoryItemRefresher.h"
#include "client/store/merchant/ShopMerchantCategoryView.h"
#include "client/store/merchant/ShopMerchantProductPresenter.h"
#include "client/store/merchant/confirmation/ShopMerchantPurchaseConfirmationDialogView.h"
#include "client/store/shop/ShopScreenView.h"
#include "client/store/shop/confirmation/ShopOfferPurchaseConfirmationDialogPresenter.h"
#include "client/store/shop/pip/ShopOfferPreferencesAdapter.h"
#include "client/store/shop/pip/ShopPipPresenter.h"
#include "client/store/shop/products/ProductIconFactory.h"
#include "client/widgets/messages/TextMessage.h"
#include "common/container/Container.h"
#include "engine/assets/Types.h"
#include "model/map/Unlocking.h"

namespace Korvane::Client {

// Loads the tile's template once and gives it to a pool that supplies the merchant's tiles. It
// runs when the pool is first requested, not during the installation.
static GameObjectPoolOf<ShopMerchantProductView> CreateMerchantTilePool(Container& services) {
    const auto tile = ResourceLoader<ShopMerchantProductView>(ShopMerchantProductView::ResourcePath).Load();
    return services.Make<GameObjectPoolFactory<ShopMerchantProductView>>()->Create(*tile);
}

static void InstallProductViewFactories(Container& container) {
    using enum ShopCategoryId;
    // Connects a category with the template of its tiles. A category that is missing here gets no
    // ShopProductViewFactory. The merchant's path is the same constant that the tile pool loads,
    // so the two can't drift apart.
    static constexpr std::pair<ShopCategoryId, const char*> TileTemplates[] = {
        {BattlePass, "Shop/ShopProductBattlePass"},
        {Offers, "Shop/ShopProductOffer"},
        {Gacha, "Shop/ShopProductChest"},
        {Resources, "Shop/ShopProductResource"},
        {Merchant, ShopMerchantProductView::ResourcePath},
        {DailyGift, ShopDailyGiftProductView::ResourcePath}};
    // Binds the same type once per row, so the category id given to the constructor is what tells
    // the factories apart. The lambda copies the id and the path, because it runs long after the
    // loop variables are gone.
    for (const auto& [categoryId, path] : TileTemplates)
        container.Bind<ShopProductViewFactory>()
            .FromMethod([categoryId, path](Container& services) {
                return ShopProductViewFactory(services.Get<IDiContainerAdapter>(), path, categoryId);
            })
            .AsTransient();
}

void InstallShop(Container& container) {
    // Fetches the bus at once, unlike the bindings below, so the SignalBus must be bound before
    // InstallShop is called. The tap signal is declared here, ahead of any shop object that could
    // use it.
    container.Get<SignalBus>().Declare<ShopProductTapSignal>();
    container.Bind<IProductIconFactory>().To<ResourceProductIconFactory>().AsSingle();
    InstallProductViewFactories(container);
    // Presenters are transient, so two tiles or screens don't share one and can't overwrite each
    // other's state. Services, commands and most factories below are single, so their users work
    // with the same object.
    container.Bind<ShopProductPresenter>().AsTransient();
    container.Bind<ShopScreenPresenter>().AsTransient();
    container.Bind<ShopOfferPurchaseConfirmationDialogPresenter>().AsTransient();

    container.Bind<ShopMerchantCategoryPresenter>().AsTransient();
    container.Bind<ShopMerchantCategoryItemRefresher>().AsSingle();
    container.Bind<ShopMerchantPurchaseConfirmationDialogPresenter>().AsTransient();
    container.Bind<ShopMerchantProductPresenter>().AsTransient();
    // Must stay single: tiles can be reused only by those who share the pool, and a transient one
    // would load the template again for every request.
    container.Bind<GameObjectPoolOf<ShopMerchantProductView>>().FromMethod(CreateMerchantTilePool).AsSingle();

    container.Bind<GachaRequirements>().AsSingle();
    container.Bind<GachaProductClickedCommand>().AsSingle();
    container.Bind<ShopProductGachaViewFactory>().AsSingle();
    container.Bind<ShopCategoryGachaPresenter>().AsTransient();
    container.Bind<ShopProductGachaPresenter>().AsTransient();

    container.Bind<ShopPipPresenter>().AsTransient();
    // Bound through its interface, as the icon factory is, so the implementation can be replaced
    // here without changing its users.
    container.Bind<IShopOfferPreferencesAdapter>().To<ShopOfferPreferencesAdapter>().AsSingle();
}

// Covers the services and presenters of the daily gifts only. Their tile template stands in the
// table used by InstallShop, and their views are added in RegisterShop, so the feature needs all
// three calls.
void InstallDailyGifts(Container& container) {
    container.Bind<IDailyGiftService>().To<DailyGiftService>().AsSingle();
    container.Bind<DailyGiftsConfigHandler>().AsSingle();
    container.Bind<ShopDailyGiftProductViewFactory>().AsSingle();
    container.Bind<DailyGiftAnalytics>().AsSingle();
    // Transient, unlike the service and the analytics around it, so each user gets a scheduler of
    // its own.
    container.Bind<DailyGiftPipScheduler>().AsTransient();
    container.Bind<ShopDailyGiftProductClickedCommand>().AsSingle();
    container.Bind<ShopDailyGiftCategoryPresenter>().AsTransient();
    container.Bind<ShopDailyGiftProductPresenter>().AsTransient();
}

// Lists the view classes, not their presenters, which come from the bindings above. The merchant's
// confirmation, for example, needs both: its view here and its presenter in InstallShop.
void RegisterShop() {
    ComponentTypes::Add<ShopScreenView>();
    ComponentTypes::Add<ShopCategoryView>();
    ComponentTypes::Add<ShopNavigationButtonView>();
    ComponentTypes::Add<ShopProductView>();
    ComponentTypes::Add<ShopOfferConfirmationDialogView>();
    ComponentTypes::Add<ShopMerchantCategoryView>();
    ComponentTypes::Add<ShopMerchantProductView>();
    ComponentTypes::Add<ShopMerchantPurchaseConfirmationDialogView>();
    ComponentTypes::Add<ShopCategoryGachaView>();
    ComponentTypes::Add<ShopProductGachaView>();
    ComponentTypes::Add<ShopDailyGiftCategoryView>();
    ComponentTypes::Add<ShopDailyGiftProductView>();
    ComponentTypes::Add<ShopPipView>();
}

} // namespace Korvane::Client
