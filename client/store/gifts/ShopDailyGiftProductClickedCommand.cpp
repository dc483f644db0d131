/*
 * Claims one gift, then logs it, opens the rewards screen and signals the daily quests. If the
 * claim throws, the spinner goes with the coroutine's frame and none of the later steps run.
 */
#include "client/store/gifts/ShopDailyGiftProductClickedCommand.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/heroes/rewards/RewardsViewState.h"
#include "client/services/quests/DailyQuestService.h"
#include "client/store/gifts/DailyGiftAnalytics.h"
#include "client/store/gifts/DailyGiftService.h"
#include "common/events/SignalBus.h"

namespace Korvane::Client {

Task<> ShopDailyGiftProductClickedCommand::ExecuteAsync(int index, bool showChest) {
    AudioWrapper::Instance().PostEvent("UI_Shop_Gift");
    std::optional<UiBaseDisplay> spinner(UiId::ShortSpinnerOverlay);
    const auto loot = co_await _dailyGiftService.ClaimGiftAsync(index);
    // Removed here, not at the end, so that it is gone before the rewards open.
    spinner.reset();

    // Index 0 is logged as gift 1.
    _analytics.LogDailyGiftClaimed(index + 1, loot.Rewards);
    // Not awaited, so the command can finish while the rewards are showing.
    _uiService.CreateAndShow(UiId::RewardsScreen, RewardsViewState{.Rewards = loot.Rewards, .ShowChest = showChest});
    _signalBusAdapter.Fire(DailyQuestUpdateSignal());
}

} // namespace Korvane::Client
