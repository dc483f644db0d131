#include "client/store/shop/confirmation/ShopOfferPurchaseConfirmationDialogPresenter.h"
#include "client/services/loot/LootTableService.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/resources/ResourceAssets.h"
#include "common/checks/Checks.h"
#include <fmt/format.h>
#include <ranges>

namespace Korvane::Client {

Task<bool> ShopOfferPurchaseConfirmationDialogPresenter::ConfirmAsync(const IProduct& product) {
    return WaitForConfirmationAsync(*View, [&] { Setup(product); });
}

Task<bool> ShopOfferPurchaseConfirmationDialogPresenter::ConfirmAsync(const GachaModel& gachaModel) {
    return WaitForConfirmationAsync(*View, [&] { Setup(*VerifyNotNull(gachaModel.Blueprint, "gachaModel")); });
}

void ShopOfferPurchaseConfirmationDialogPresenter::Setup(const IProduct& product) const {
    SetupProduct(product);
    View->SetIcon(product.Icon);
    Rewards rewards;
    for (const auto& [id, amount] : product.Resources) rewards[id] = std::to_string(amount);
    SetRewards(rewards);
    View->SetCostResourceIcon(nullptr);
}

void ShopOfferPurchaseConfirmationDialogPresenter::Setup(const Gacha& gacha) const {
    View->SetTitle(gacha.Name);
    View->SetPrice(std::to_string(gacha.Cost.Amount));
    View->HidePurchaseCap();
    View->SetIcon(gacha.IconAssetPath.value_or(""));
    SetRewards(CalculateGachaRewards(gacha.LootTableId));
    View->SetCostResourceIcon(LoadResourceIcon(_resourceFacade, gacha.Cost.ResourceId));
    View->SetAffordable(_resourceFacade.CanWithdraw(gacha.Cost.ResourceId, gacha.Cost.Amount));
}

static int GetMinAmountRecursively(const LootTableItem& item) {
    if (!item.Items || item.Items->empty()) return item.MinAmount;
    return std::ranges::min(*item.Items | std::views::transform(GetMinAmountRecursively));
}

static int GetMaxAmountRecursively(const LootTableItem& item) {
    if (!item.Items || item.Items->empty()) return item.MaxAmount;
    return std::ranges::max(*item.Items | std::views::transform(GetMaxAmountRecursively));
}

auto ShopOfferPurchaseConfirmationDialogPresenter::CalculateGachaRewards(const std::string& lootTableId) const
    -> Rewards {
    Rewards ranges;
    for (const auto& item : VerifyNotNull(_lootTableService.Get(lootTableId), "lootTable")->Items) {
        if (ranges.contains(item.ResourceId))
            throw ArgumentException("\"" + item.ResourceId + "\" is listed twice.", "lootTable");
        ranges[item.ResourceId] = fmt::format("{}-{}", GetMinAmountRecursively(item), GetMaxAmountRecursively(item));
    }
    return ranges;
}

static int GetListingRank(const std::string& resourceId) {
    if (resourceId.starts_with("token")) return 0;
    if (resourceId == ResourceIds::HardCurrency) return 1;
    return resourceId == ResourceIds::SoftCurrency ? 2 : 3;
}

void ShopOfferPurchaseConfirmationDialogPresenter::SetRewards(const Rewards& rewards) const {
    std::vector<std::pair<std::string, std::string>> sorted(rewards.begin(), rewards.end());
    std::ranges::stable_sort(sorted, {}, [](const auto& reward) { return GetListingRank(reward.first); });
    for (const auto& [id, amount] : sorted) View->AddResource(_resourceFacade.Get(id).Blueprint->IconAssetPath, amount);
}

} // namespace Korvane::Client
