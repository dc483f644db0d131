/*
 * Finds out whether there is an offer to promote. It loads the config, looks up the configured
 * product among those on sale, and adds the price of a second product as the old price. The
 * result's status says why there is nothing to show.
 */
#include "client/store/offers/OfferPromotionVerifier.h"
#include "client/foundation/screens/UiAssetLoader.h"
#include "client/foundation/screens/UiId.h"
#include "common/checks/Checks.h"

namespace Korvane::Client {

Task<std::shared_ptr<OfferPromotionConfig>> OfferPromotionConfigLoader::LoadAsync() const {
    return _assetLoader.GetAssetFromBundleAsync<OfferPromotionConfig>(UiId::OfferPromotionDialog, "Config", false);
}

Task<OfferVerificationResult> OfferPromotionVerifier::GetOfferToShowAsync() {
    const auto config = co_await _configLoader.LoadAsync();
    // A missing config counts as an error, whereas a missing product is a normal result with its
    // own status.
    VerifyNotNull(config, "config");
    const auto products = co_await _paymentService.GetProductsAsync();

    const auto offer = std::ranges::find(products, config->OfferId, &IProduct::VirtualProductName);
    if (offer == products.end()) co_return {OfferVerificationStatus::NoneFound};
    if (GetNumRemainingPurchases(*offer) <= 0) co_return {OfferVerificationStatus::AllClaimed};
    const auto old = std::ranges::find(products, config->OldOfferId, &IProduct::VirtualProductName);
    // The check for an empty id keeps a product without a name from matching. With no old price
    // the text stays empty, and the dialog hides that element.
    const bool hasOldPrice = !config->OldOfferId.empty() && old != products.end();
    co_return {OfferVerificationStatus::Success, *offer, hasOldPrice ? old->LocalizedPrice : ""};
}

} // namespace Korvane::Client
