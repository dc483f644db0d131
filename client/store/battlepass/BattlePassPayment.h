#pragma once
#include "client/services/payment/PaymentService.h"

namespace Korvane::Client {
class IPlayerProfileService;

/// Finds and buys the store's product that unlocks the premium rewards.
class BattlePassPayment : public Service {
public:
    BattlePassPayment(const Gateway::ApiGatewayClient& gateway, IPaymentService& payment,
                      IPlayerProfileService& profile)
        : _gateway(gateway), _payment(payment), _profile(profile) {}

    /// Throws if the product is not on sale.
    Task<IProduct> Resolve();
    /// When this completes, the profile reflects the purchase. Takes no money and returns `Restored` if the player owns
    /// the pass of the gateway's month already.
    Task<Vantor::PurchaseStatus> PurchaseBattlePass(Guid productId);

private:
    const Gateway::ApiGatewayClient& _gateway;
    IPaymentService& _payment;
    IPlayerProfileService& _profile;
};

} // namespace Korvane::Client
