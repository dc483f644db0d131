/*
 * Runs the two stages of an automatic battle. The first command waits for a check of the plays
 * left and then picks what to show: the choice of a number, a refill offer, the reset dialog or a
 * short message. The second loots the dungeon the given number of times, then shows rewards, level
 * up and stars one after another, each waiting until the one before has closed.
 */
#include "client/map/auto_battle/AutoBattleCommands.h"
#include "client/foundation/dialogs/overlays/SpinnerOverlay.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/heroes/rewards/RewardsViewState.h"
#include "client/map/auto_battle/DungeonCostProvider.h"
#include "client/map/daily_limit/DailyLimitCalculators.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/quests/DailyQuestService.h"
#include "client/store/battlepass/hud/StarCounterView.h"
#include "client/widgets/messages/TextMessage.h"
#include "client/widgets/resources/RefillButtonClickedCommand.h"
#include "combat_engine/recording/CombatResult.h"
#include "common/checks/Checks.h"
#include "common/events/SignalBus.h"

namespace Korvane::Client {

Task<> DungeonInfoAutoBattleCommand::ExecuteAsync(std::string dungeonNodeId) {
    const auto node = _mapNodeService.Get(VerifyNotEmpty(dungeonNodeId, "dungeonNodeId"));
    co_await AwaitBehindSpinner(_mapNodeService.VerifyNoPlaysLeftAsync(dungeonNodeId));
    const auto resource = _costProvider.GetResource(dungeonNodeId);
    // The order of the tests decides which shortage the player sees: someone who lacks both the
    // resource and plays gets the refill offer first. If no battle is possible, with 3 of the
    // resource and a price of 5 for one battle, 3 < 5 leads to the refill without a look at the
    // plays left.
    if (_dailyLimitCalculator.Calculate(dungeonNodeId) > 0)
        co_await _uiService.CreateAndShow(UiId::MultiAutoBattleDialog).Closed();
    else if (resource.Amount() < _costProvider.CalculateAmount(dungeonNodeId, 1))
        _refillCommand.OfferRefill(resource.Blueprint->Id);
    else if (!node->HasPlaysLeft())
        co_await _uiService.CreateAndShow(UiId::ResetDailyLimitDialog).Closed();
    else // the calculator allows no battle of a free dungeon
        ShowTextMessage(*_uiService.Current(), "Free battles are fought by hand.");
}

Task<> AutoBattleCommand::ExecuteAsync(std::string dungeonId, int numTimes) {
    VerifyNotEmpty(dungeonId, "dungeonId");
    // Tested before the spinner exists, so a count of 0 fails without showing anything.
    if (numTimes <= 0) throw ArgumentOutOfRangeException("numTimes", "numTimes must be more than 0");
    // The optional allows the spinner to be removed at a chosen point, by the reset below. If one
    // of the awaits throws, its destructor removes it instead.
    std::optional<UiBaseDisplay> spinner(UiId::ShortSpinnerOverlay);
    const auto result = co_await _mapNodeService.QuickLootAsync(dungeonId, numTimes);
    // Settled while the spinner is up, but its screen waits until the rewards have been closed.
    const bool leveledUp = co_await _playerProfileService.TryLevelUp();
    spinner.reset();

    // Must come before the rewards screen is created, or it would close that screen too.
    _uiService.CloseUntilRoot();
    co_await _uiService.CreateAndShow(UiId::RewardsScreen, RewardsViewState{.Rewards = result.Loot.Rewards}).Closed();
    if (leveledUp) co_await _uiService.CreateAndShow(UiId::PlayerLevelUp).Closed();
    // A missing rating counts as 0 stars, and 0 skips the overlay.
    if (const int stars = result.Rating.value_or(0); stars > 0)
        co_await _uiService.CreateAndShow(UiId::StarCounterOverlay, StarCounterState{.StarCounter = stars}).Closed();
    // Fired after the last result screen has closed; an exception further up skips it.
    _signalBusAdapter.Fire(DailyQuestUpdateSignal());
}

} // namespace Korvane::Client
