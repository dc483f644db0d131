/*
 * Shows a gift's content and state on its tile and turns a tap into a claim. Initialize sets what
 * stays the same, RefreshView what changes with each answer, and RefreshButtonText the countdown
 * in between. _acceptsTap allows one tap per refresh, and _isClaiming keeps a refresh during a
 * claim from allowing another.
 */
#include "client/store/gifts/ShopDailyGiftProductPresenter.h"
#include "client/services/loot/LootTableService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/store/gifts/ShopDailyGiftProductClickedCommand.h"
#include "client/store/shop/ShopFeedback.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {

void ShopDailyGiftProductPresenter::Initialize(Engine::Ref<IShopDailyGiftProductView> view, const DailyGift& gift,
                                               int index) {
    _view = std::move(view);
    _index = index;
    const auto table = _lootTableService.Get(gift.Rewards.LootTableId);
    const auto items = table ? table->Items : std::vector<LootTableItem>();
    // Exactly one item is shown as that resource with its minimum amount; a missing table, an
    // empty one or several items make a chest with the amount "1".
    _isChest = items.size() != 1;
    const auto resource = _isChest ? nullptr : _resourceFacade.Get(items[0].ResourceId).Blueprint;
    _view->SetIcon(resource ? resource->IconAssetPath : "UI_Shop_dailygift_chest");
    _view->SetName(resource ? resource->Name : "Hero Chest");
    _view->SetAmount(resource ? std::to_string(items[0].MinAmount) : "1");
    // Keeps the button off until the first real state arrives.
    RefreshView(DailyGiftState::Default, std::nullopt);
}

void ShopDailyGiftProductPresenter::RefreshView(DailyGiftState state, std::optional<DateTime> unlockTime) {
    _currentState = state;
    _countdownTarget = unlockTime;
    _acceptsTap = state == DailyGiftState::Collectable && !_isClaiming;
    _view->SetState(state);
    _view->SetButtonEnabled(_acceptsTap);
    RefreshButtonText();
}

std::string ShopDailyGiftProductPresenter::GetButtonText() const {
    switch (_currentState) {
    case DailyGiftState::Default:
        return "Wait...";
    case DailyGiftState::Collectable:
        return "Free";
    case DailyGiftState::Pending:
        if (!_countdownTarget) return "";
        // Clamped, so a gift due 3 seconds ago counts as zero, not as a negative time, until its
        // new state arrives.
        return ToCountdown(std::max(*_countdownTarget - _playerProfileService.LocalTime(), TimeSpan(0)));
    case DailyGiftState::Collected:
        return "";
    }
    // Reached only by a value outside the enum, since each named state returns above.
    throw ArgumentOutOfRangeException("state", "Button state type not supported in ButtonText");
}

Task<> ShopDailyGiftProductPresenter::OnClicked() {
    // Reads and clears the flag in one step, so a double tap starts one claim.
    if (!std::exchange(_acceptsTap, false)) co_return;
    _isClaiming = true;
    _view->SetButtonEnabled(false);
    const bool isClaimed =
        co_await TryAwait(_clickedCommand.ExecuteAsync(_index, _isChest), "[DailyGifts] The gift could not be claimed");
    // Cleared after a failure too, so the next refresh can enable the button for another try.
    _isClaiming = false;
    if (isClaimed) Claimed();
}

} // namespace Korvane::Client
