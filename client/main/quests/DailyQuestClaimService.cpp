#include "client/main/quests/DailyQuestClaimService.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/screens/IUiService.h"
#include "client/heroes/resources/IResourceFacade.h"
#include "client/heroes/rewards/RewardsViewState.h"
#include "client/main/quests/DailyQuestAnalytics.h"
#include "common/errors/Finally.h"

namespace Korvane::Client {

Task<> DailyQuestClaimService::ClaimAsync(std::string questId) {
    if (!_quests.IsClaimable(questId) || !_running.insert(questId).second) co_return;
    const Finally done([&] { _running.erase(questId); });
    const auto loot = co_await _quests.ClaimRewards(questId);

    if (questId == DailyQuestService::DailyMegaQuestId) {
        _resources.UpdateWithResults(loot.AffectedResources, AnalyticsEventSource::DailyMegaQuest);
        _analytics.LogAllQuestsClaimed(questId);
    } else {
        _resources.UpdateWithResults(loot.AffectedResources, AnalyticsEventSource::DailyQuest);
        _analytics.LogQuestClaimed(questId);
    }
    AudioWrapper::Instance().PostEvent("UI_Quest_Stamp");
    _signalBus.Fire(DailyQuestClaimedQuestSignal());
    _uiService.CreateAndShow(UiId::RewardsScreen, RewardsViewState{.Rewards = loot.Rewards});
}

} // namespace Korvane::Client
