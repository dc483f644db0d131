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
    /// the pass already, and `Waiting` while the gateway is still in the month before, whose pass the player owns.
    Task<Vantor::PurchaseStatus> PurchaseBattlePass(Guid productId);

private:
    const Gateway::ApiGatewayClient& _gateway;
    IPaymentService& _payment;
    IPlayerProfileService& _profile;
};

} // namespace Korvane::Client
