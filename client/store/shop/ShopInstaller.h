#pragma once

namespace Common {
class Container;
} // namespace Common

namespace Korvane::Client {

void InstallShop(Common::Container& container);
void InstallDailyGifts(Common::Container& container);
/// Registers the components of the shop screen and its dialogs.
void RegisterShop();

} // namespace Korvane::Client
