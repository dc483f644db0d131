#pragma once
#include "client/services/payment/PaymentService.h"
#include "engine/assets/Asset.h"

namespace Korvane::Client {

class UiAssetLoader;

/// "Config" in the promotion dialog's bundle. Both ids are a product's `VirtualProductName`.
struct OfferPromotionConfig : Engine::Asset {
    std::string OfferId;
    std::string OldOfferId; // whose price is shown as the old one; may be empty
    BOOST_DESCRIBE_CLASS(OfferPromotionConfig, (Engine::Asset), (OfferId, OldOfferId), (), ())
};

class OfferPromotionConfigLoader {
public:
    explicit OfferPromotionConfigLoader(const UiAssetLoader& assetLoader) : _assetLoader(assetLoader) {}
    /// Loads it again on every call, without the bundle's dependencies.
    Task<std::shared_ptr<OfferPromotionConfig>> LoadAsync() const;

private:
    const UiAssetLoader& _assetLoader;
};

enum class OfferVerificationStatus { Invalid, NoneFound, AllClaimed, Success };

struct OfferVerificationResult {
    OfferVerificationStatus Status{};
    std::optional<IProduct> Offer; // only with `Success`
    std::string OldOfferPrice;     // may be empty
};

class OfferPromotionVerifier : public Service {
public:
    OfferPromotionVerifier(const OfferPromotionConfigLoader& configLoader, IPaymentService& paymentService)
        : _configLoader(configLoader), _paymentService(paymentService) {}
    /// The configured offer, if the store sells it and the player may still buy it.
    Task<OfferVerificationResult> GetOfferToShowAsync();

private:
    const OfferPromotionConfigLoader& _configLoader;
    IPaymentService& _paymentService;
};

} // namespace Korvane::Client
