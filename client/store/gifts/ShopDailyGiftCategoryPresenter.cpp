/*
 * Drives the row of daily gifts through the day. StartDay clears the tiles and asks for the
 * states; the first answer creates the tiles, and later ones only refresh them. OnUpdateTick
 * starts the next day at local midnight, renews the countdowns about once a second and asks again
 * once a gift may have opened. _isReadingStates keeps reads from overlapping.
 */
#include "client/store/gifts/ShopDailyGiftCategoryPresenter.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/time/ITimekeeperAdapter.h"
#include "client/store/shop/ShopFeedback.h"
#include "common/tasks/ScopedFlag.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {

void ShopDailyGiftCategoryPresenter::Initialize(Ref<IShopDailyGiftCategoryView> view) {
    _view = std::move(view);
    StartDay();
}

void ShopDailyGiftCategoryPresenter::StartDay() {
    _resetTime = _dailyGiftService.NextDailyResetTime();
    // The exchange leaves _itemViews empty, which is what tells ReadStates to create new tiles.
    for (const auto& tile : std::exchange(_itemViews, {})) tile->object().Destroy();
    _nextGiftUnlockTime.reset();
    RefreshTimer();
    UpdateItems();
}

void ShopDailyGiftCategoryPresenter::AddItems() {
    for (const auto& gift : _dailyGiftService.GetGifts()) {
        auto& tile = _view->AddProduct(gift, int(_itemViews.size()));
        tile.Listen(tile.Presenter().Claimed, [this] { UpdateItems(); });
        _itemViews.emplace_back(tile);
    }
}

Task<> ShopDailyGiftCategoryPresenter::UpdateItems() {
    if (_isReadingStates) co_return;
    const ScopedFlag reading(_isReadingStates);
    co_await TryAwaitWithBackoff(ReadStates(), "[ShopDailyGiftCategoryPresenter] The gifts could not be read");
}

Task<> ShopDailyGiftCategoryPresenter::ReadStates() {
    // Remembered across the wait: an answer that arrives after StartDay belongs to the old row and
    // is dropped. A later tick asks again, because StartDay has cleared _nextGiftUnlockTime.
    const auto day = _resetTime;
    const auto [states, nextUnlockTime] = co_await _dailyGiftService.GetGiftStates();
    if (!_view || day != _resetTime) co_return;
    if (_itemViews.empty()) AddItems();

    // Also true when no gifts are configured, as 0 equals 0.
    const bool allCollected = std::ranges::count(states, DailyGiftState::Collected) == std::ssize(states);
    _view->SetAllCollectedLabel(allCollected);
    _nextGiftUnlockTime = nextUnlockTime;
    for (std::size_t index = 0; index < _itemViews.size(); ++index) {
        _itemViews[index]->Presenter().RefreshView(states.at(index), nextUnlockTime);
        _itemViews[index]->SetDarkened(allCollected);
    }
}

void ShopDailyGiftCategoryPresenter::OnUpdateTick() {
    if (!_view) return;
    const auto now = _playerProfileService.LocalTime();
    // StartDay moves _resetTime to the next midnight, so the following ticks pass this check
    // again.
    if (now >= _resetTime) return StartDay();

    _time += _timekeeper.GetDefaultClock().deltaTime;
    // Frames of 0.4 seconds add up to 0.4, 0.8 and 1.2, so the third one refreshes; the 0.2 left
    // over is dropped.
    if (_time <= RefreshTimeThreshold) return;
    _time = 0;
    RefreshTimer();
    if (!_nextGiftUnlockTime || now >= *_nextGiftUnlockTime) UpdateItems();
}

void ShopDailyGiftCategoryPresenter::RefreshTimer() const {
    _view->SetTime(ToCountdown(_resetTime - _playerProfileService.LocalTime()));
    for (const auto& tile : _itemViews) tile->Presenter().RefreshButtonText();
}

} // namespace Korvane::Client
