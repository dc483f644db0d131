#pragma once

namespace Common {
class Container;
}

/// Installers for the shop's services.
namespace Korvane::Client {

void InstallPayment(Common::Container& container);
void InstallGachas(Common::Container& container);
void InstallMerchants(Common::Container& container);
void InstallPurchases(Common::Container& container);
void InstallOfferPromotion(Common::Container& container);
void InstallBattlePass(Common::Container& container);
void InstallShopAnalytics(Common::Container& container);
/// Registers the components and asset types that content may name.
void RegisterStore();

} // namespace Korvane::Client
