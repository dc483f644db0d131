/*
 * Carries a claim from the click to the balances, analytics, sound and rewards screen. The task of
 * the latest claim is kept by quest id, so a call made while it runs joins it and a later call
 * starts a new one. After the rewards arrive nothing more is awaited, so the remaining steps run
 * in one go.
 */
#include "client/main/quests/DailyQuestClaimService.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/heroes/rewards/RewardsViewState.h"
#include "client/main/quests/DailyQuestAnalytics.h"
#include "client/services/resources/IResourceFacade.h"

namespace Korvane::Client {

// Finished claims stay in the map, so finding an entry isn't enough; its task must also be
// unfinished.
bool DailyQuestClaimService::IsClaiming(const std::string& questId) const {
    const auto claim = _latestClaims.find(questId);
    return claim != _latestClaims.end() && !claim->second.done();
}

Task<bool> DailyQuestClaimService::ClaimAsync(const std::string& questId) {
    if (!IsClaiming(questId)) _latestClaims.insert_or_assign(questId, Claim(questId));
    return _latestClaims.at(questId);
}

// The id is taken by value because it is used again after the first wait, when the caller's string
// may be gone.
Task<bool> DailyQuestClaimService::Claim(std::string questId) {
    if (!_quests.IsClaimable(questId)) co_return false;
    const auto loot = co_await _quests.ClaimRewards(questId);

    if (questId == DailyQuestService::DailyMegaQuestId) {
        _resources.UpdateWithResults(loot.AffectedResources, AnalyticsEventSource::DailyMegaQuest);
        _analytics.LogAllQuestsClaimed(questId);
    } else {
        _resources.UpdateWithResults(loot.AffectedResources, AnalyticsEventSource::DailyQuest);
        _analytics.LogQuestClaimed(questId);
        // The open dialog reloads its rows on this signal. The mega quest fires none; its claim
        // updates the panel through the returned task.
        _signalBus.Fire(DailyQuestClaimedQuestSignal());
    }
    AudioWrapper::Instance().PostEvent("UI_Quest_Stamp");
    if (_uiService.GetById(UiId::MainScreen)) // else the player has left for a battle meanwhile
        _uiService.CreateAndShow(UiId::RewardsScreen, RewardsViewState{.Rewards = loot.Rewards});
    co_return true;
}

} // namespace Korvane::Client
