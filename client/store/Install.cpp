#include "client/store/Install.h"
#include "client/store/analytics/ShopAnalytics.h"
#include "client/store/battlepass/BattlePassAnalytics.h"
#include "client/store/battlepass/BattlePassPayment.h"
#include "client/store/battlepass/dialog/BattlePassDialogView.h"
#include "client/store/battlepass/hud/BattlePassMainButtonView.h"
#include "client/store/battlepass/hud/BattlePassPipPresenter.h"
#include "client/store/battlepass/hud/StarCounterView.h"
#include "client/store/battlepass/purchase/BattlePassPurchasePresenter.h"
#include "client/store/battlepass/purchase/BattlePassPurchaseViewLoader.h"
#include "client/store/battlepass/tiers/BattlePassRewardClickedCommand.h"
#include "client/store/merchant/MerchantService.h"
#include "client/store/offers/OfferPromotionDialogPresenter.h"
#include "client/store/offers/OfferPromotionLoader.h"
#include "client/store/offers/OfferPromotionVerifier.h"
#include "client/store/shop/ShopInstaller.h"
#include "common/container/Container.h"
#include "common/events/SignalBus.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

static void InstallBattlePass(Container& container) {
    container.Bind<BattlePassPayment>().AsSingle();
    container.Bind<BattlePassPurchaseViewLoader>().AsSingle();
    container.Bind<BattlePassPurchasePresenter>().AsTransient();
    container.Bind<BattlePassDialogPresenter>().AsTransient();
    container.Bind<BattlePassListItemPresenter>().AsTransient();
    container.Bind<BattlePassListItemViewFactory>().AsSingle();
    container.Bind<BattlePassRewardItemPresenter>().AsTransient();
    container.Bind<BattlePassRewardItemViewFactory>().AsSingle();
    container.Bind<StarCounterPresenter>().AsTransient();
    container.Bind<BattlePassRewardClickedCommand>().AsSingle();
    container.Bind<BattlePassMainButtonPresenter>().AsTransient();
    container.Bind<BattlePassPipPresenter>().AsTransient();
    container.Bind<BattlePassAnalytics>().AsSingle();
}

static void InstallOfferPromotion(Container& container) {
    container.Bind<OfferPromotionConfigLoader>().AsSingle();
    container.Bind<OfferPromotionVerifier>().AsSingle();
    container.Bind<OfferPromotionLoader>().AsSingle();
    container.Bind<StorePopups>().AsSingle();
    container.Bind<OfferPromotionDialogPresenter>().AsTransient();
}

void InstallStore(Container& container) {
    container.Bind<ShopAnalytics>().AsSingle();
    container.Bind<MerchantService>().AsSingle();
    InstallShop(container);
    InstallOfferPromotion(container);
    InstallBattlePass(container);
    InstallDailyGifts(container);
}

void RegisterStore() {
    RegisterShop();
    AssetTypes::Add<OfferPromotionConfig>();
    ComponentTypes::Add<OfferPromotionDialogView>();
    ComponentTypes::Add<BattlePassDialogView>();
    ComponentTypes::Add<BattlePassListItemView>();
    ComponentTypes::Add<BattlePassRewardItemView>();
    ComponentTypes::Add<BattlePassMainButtonView>();
    ComponentTypes::Add<BattlePassPipView>();
    ComponentTypes::Add<StarCounterView>();
    ComponentTypes::Add<BattlePassPurchaseDialogView>();
}

} // namespace Korvane::Client
