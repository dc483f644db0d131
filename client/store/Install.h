#pragma once

namespace Common {
class Container;
}

/// The services of the shop.
namespace Korvane::Client {

void InstallPayment(Common::Container& container);
void InstallGachas(Common::Container& container);
void InstallMerchants(Common::Container& container);
void InstallPurchases(Common::Container& container);
void InstallBattlePass(Common::Container& container);

} // namespace Korvane::Client
