#include "client/services/quests/DailyQuestService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "common/checks/Checks.h"
#include "common/tasks/Waits.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/ErrorHandlingHttpClient.h"
#include "gateway/clients/RewardClients.h"

namespace Korvane::Client {

Task<> DailyQuestService::LoadAllDailyQuestAsync() {
    _quests = co_await RunOnWorker([this] { return _gateway.DailyQuests().All(); });
}

DateTime DailyQuestService::Today() const { return _profile.LocalTime().Date(); }
bool DailyQuestService::AreClaimsKnown() const { return _dayOfClaims == Today(); }

Task<> DailyQuestService::LoadDailyQuestStatusAsync() {
    const auto day = Today();
    _progress = co_await _httpClient.RunInBackground([this] { return _gateway.DailyQuests().GetStatus(); });
    _dayOfProgress = day;
    StatusUpdated();
}

Task<> DailyQuestService::LoadDailyQuestClaimedAsync() {
    const auto day = Today();
    _claimed = co_await _httpClient.RunInBackground([this] { return _gateway.DailyQuests().GetClaimed(); });
    _dayOfClaims = day;
    StatusUpdated();
}

std::shared_ptr<const Model::DailyQuest> DailyQuestService::GetBlueprint(const std::string& id) const {
    const auto found = std::ranges::find(_quests, id, &Model::DailyQuest::Id);
    if (found == _quests.end()) throw KeyNotFoundException("There is no daily quest \"" + id + "\".");
    return *found;
}

const Model::DailyQuestsConfig& DailyQuestService::GetDailyQuestsConfig() const {
    return _gateway.DailyQuests().Config();
}

bool DailyQuestService::IsDailyQuestClaimed(const std::string& id) const {
    return AreClaimsKnown() && std::ranges::find(_claimed, id) != _claimed.end();
}

std::int64_t DailyQuestService::GetDailyQuestStatus(const std::string& id) const {
    const auto* progress = _progress.Get(id);
    return progress && _dayOfProgress == Today() ? *progress : 0;
}

bool DailyQuestService::IsClaimable(const std::string& id) const {
    return AreClaimsKnown() && !IsDailyQuestClaimed(id) && GetDailyQuestStatus(id) >= GetBlueprint(id)->TimesToComplete;
}

bool DailyQuestService::HasPendingClaimableDailyQuests() const {
    return std::ranges::any_of(
        _quests, [&](const auto& quest) { return quest->Id != DailyMegaQuestId && !IsDailyQuestClaimed(quest->Id); });
}

Task<Model::LootResults> DailyQuestService::ClaimRewards(std::string questId) {
    VerifyNotEmpty(questId, "questId");
    auto loot = co_await _gateway.DailyQuests().ClaimAsync(questId);
    if (std::exchange(_dayOfClaims, Today()) != Today()) _claimed.clear();
    _claimed.push_back(questId); // known at once, also if the read fails
    if (!co_await TryAwait(LoadDailyQuestClaimedAsync(), "[DailyQuestService] The claimed quests could not be read"))
        StatusUpdated();
    co_return loot;
}

} // namespace Korvane::Client
