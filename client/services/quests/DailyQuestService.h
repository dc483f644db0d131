#pragma once
#include "common/events/Event.h"
#include "common/tasks/Task.h"
#include "engine/math/Math.h"
#include "model/resources/Loot.h"
#include "model/rewards/DailyQuests.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
class ErrorHandlingHttpClient;
} // namespace Korvane::Gateway

namespace Korvane::Client {
using namespace Common;
using Common::Event;
class IPlayerProfileService;

// ---- signals around the daily quests

struct DailyQuestEndDaySignal {};       // a countdown has reached the end of the day
struct DailyQuestClaimedQuestSignal {}; // a quest's reward has been collected, other than the mega quest's
struct DailyQuestClosedSignal {};       // the dialog has closed
struct DailyQuestUpdateSignal {};       // something has happened that may count for a quest
/// A quest was pressed or released.
struct DailyQuestTooltipSignal {
    std::string TooltipText; // empty hides the tooltip
    Engine::vec3 Position;   // in the world
};

/// The daily quests and the player's progress, which the gateway counts. Cached progress and claims expire at the
/// player's midnight.
class DailyQuestService : public Service {
public:
    /// Its goal is to finish the others.
    static constexpr const char* DailyMegaQuestId = "OtherQuestsCompleted";

    DailyQuestService(const Gateway::ApiGatewayClient& gateway, Gateway::ErrorHandlingHttpClient& httpClient,
                      const IPlayerProfileService& profile)
        : _gateway(gateway), _httpClient(httpClient), _profile(profile) {}

    /// Progress or claims have been read again.
    Event<> StatusUpdated;

    Task<> LoadAllDailyQuestAsync();
    // The game reads these by itself, so a failure is thrown but opens no connection dialog.
    Task<> LoadDailyQuestStatusAsync();
    Task<> LoadDailyQuestClaimedAsync();

    std::vector<std::shared_ptr<const Model::DailyQuest>> GetAll() const { return _quests; }
    /// Throws a KeyNotFoundException for an unknown quest.
    std::shared_ptr<const Model::DailyQuest> GetBlueprint(const std::string& id) const;
    const Model::DailyQuestsConfig& GetDailyQuestsConfig() const;

    /// False after midnight and after a failed read, until this day's claims have been read. Nothing is claimable then.
    bool AreClaimsKnown() const;
    bool IsDailyQuestClaimed(const std::string& id) const;
    std::int64_t GetDailyQuestStatus(const std::string& id) const;
    bool IsClaimable(const std::string& id) const;
    /// Whether any quest but the mega quest is still unclaimed, finished or not.
    bool HasPendingClaimableDailyQuests() const;

    /// The caller must apply the balances in the result. Throws an ArgumentException without an id.
    Task<Model::LootResults> ClaimRewards(std::string questId);
    Task<Model::LootResults> ClaimDailyMegaQuest() { return ClaimRewards(DailyMegaQuestId); }

private:
    DateTime Today() const;

    const Gateway::ApiGatewayClient& _gateway;
    Gateway::ErrorHandlingHttpClient& _httpClient;
    const IPlayerProfileService& _profile;
    std::vector<std::shared_ptr<const Model::DailyQuest>> _quests;
    std::vector<std::string> _claimed;
    OrderedMap<std::string, std::int64_t> _progress;
    DateTime _dayOfClaims, _dayOfProgress;
};

} // namespace Korvane::Client
