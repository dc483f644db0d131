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
    std::vector<AmountRange> rewards;
    for (const auto& [id, amount] : product.Resources) rewards.push_back({id, std::nullopt, amount});
    SetRewards(std::move(rewards));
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
    -> std::vector<AmountRange> {
    const auto table = VerifyNotNull(_lootTableService.Get(lootTableId), "lootTable");
    std::vector<AmountRange> ranges;
    for (const auto& item : table->Items) {
        const std::int64_t min = GetMinAmountRecursively(item), max = GetMaxAmountRecursively(item);
        const auto known = std::ranges::find(ranges, item.ResourceId, &AmountRange::ResourceId);
        auto& range = known != ranges.end() ? *known : ranges.emplace_back(item.ResourceId, min, max);
        range.Min = std::min(*range.Min, min);
        range.Max = std::max(range.Max, max);
    }
    return ranges;
}

static int GetListingRank(const std::string& resourceId) {
    if (resourceId.starts_with("token")) return 0;
    if (resourceId == ResourceIds::HardCurrency) return 1;
    return resourceId == ResourceIds::SoftCurrency ? 2 : 3;
}

void ShopOfferPurchaseConfirmationDialogPresenter::SetRewards(std::vector<AmountRange> rewards) const {
    std::ranges::stable_sort(rewards, {}, [](const auto& reward) { return GetListingRank(reward.ResourceId); });
    for (const auto& [id, min, max] : rewards)
        if (max > 0)
            View->AddResource(_resourceFacade.Get(id).Blueprint->IconAssetPath,
                              min.value_or(max) < max ? fmt::format("{}-{}", *min, max) : std::to_string(max));
}

} // namespace Korvane::Client
