/*
 * Shows the shop, the purchase confirmation and the rewards screen with contents from the tutorial
 * record instead of real offers. FtueProduct dresses a record up as an ordinary product, so that
 * the shop's own views can display it. Each step advances once its screen has been requested,
 * without waiting for the player's answer.
 */
#include "client/tutorial/behaviours/ShopBehaviours.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/heroes/rewards/RewardsViewState.h"
#include "client/services/shop/ShopScreenState.h"
#include "client/store/shop/confirmation/ShopOfferConfirmationDialogView.h"

namespace Korvane::Client {

// A cap of 1 with 0 purchases leaves exactly one purchase open. The text shown as price comes from
// the record and is independent of PriceAmountMicros.
FtueProduct::FtueProduct(const FtueShopProduct& record)
    : IProduct{.Category = record.Category,
               .Name = record.Name,
               .Icon = record.IconPath,
               .Amount = record.Amount,
               .LocalizedPrice = record.LocalizedPrice,
               .PriceAmountMicros = 1,
               .PurchaseCap = 1,
               .TimesPurchased = 0,
               .Tag = record.Tag,
               .IsFtueProduct = true} {}

Task<> FtueForceGoToShopBehaviour::ExecuteAsync() {
    if (!co_await VerifyInternetConnection()) co_return;
    // A shop that is already open keeps the products it was opened with; the record's products are
    // used only when the screen is created.
    if (const auto shop = _uiService.GetById(UiId::ShopScreen)) {
        shop->Show();
        shop->object().scale = vec3(1); // it may have been opened as `Hidden`
    } else {
        ShopScreenState state{.InitialCategory = ShopCategoryId::Gacha};
        for (const auto& record : Behaviour().FtueShopProducts)
            state.AdditionalProducts.push_back(std::make_shared<FtueProduct>(record));
        _uiService.CreateAndShow(UiId::ShopScreen, std::move(state));
    }
    GoToNextBehaviour();
}

void FtueShowShopConfirmationDialogBehaviour::OnExecute() {
    FtueProduct product(Behaviour().FtueShopProduct);
    for (const auto& [name, amount] : Behaviour().FtueResources) {
        // Resources are keyed by name, so a second entry would silently replace the first amount.
        // The exception comes before the dialog opens.
        if (product.Resources.contains(name))
            throw ArgumentException("\"" + name + "\" is listed twice.", "FtueResources");
        product.Resources[name] = amount;
    }
    _uiService.CreateAndShow<ShopOfferConfirmationDialogView>(UiId::PurchaseConfirmationDialog).ShowAsync(product);
    GoToNextBehaviour();
}

void FtueShowRewardsScreenBehaviour::OnExecute() {
    RewardsViewState state{.ShowChest = true};
    // Rewards form a list, so here a name may occur twice and gives two entries.
    for (const auto& [name, amount] : Behaviour().FtueResources) state.Rewards.push_back({name, int(amount)});
    _uiService.CreateAndShow(UiId::RewardsScreen, std::move(state));
    GoToNextBehaviour();
}

} // namespace Korvane::Client
