#pragma once

namespace Common {
class Container;
}

/// Installers for the shop's services.
namespace Korvane::Client {

void InstallMerchants(Common::Container& container);
void InstallOfferPromotion(Common::Container& container);
void InstallBattlePass(Common::Container& container);
void InstallShopAnalytics(Common::Container& container);
/// Registers the components and asset types that content may name.
void RegisterStore();

} // namespace Korvane::Client
