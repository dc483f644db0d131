#pragma once
#include "common/data/ConfigHandler.h"
#include "model/Records.h"
#include <mutex>

namespace Korvane::Model {

struct DailyQuestRewards {
    int SoftCurrencyAmount = 0, PlayerExperience = 0;
    std::string LootTableId; // may be empty
};
BOOST_DESCRIBE_STRUCT(DailyQuestRewards, (), (SoftCurrencyAmount, PlayerExperience, LootTableId))

struct DailyQuest : IdItemBase<std::string> {
    std::string Name, Description;
    DailyQuestRewards Rewards;
    std::int64_t TimesToComplete = 0;
    std::optional<bool> IsDisabled;
};
BOOST_DESCRIBE_STRUCT(DailyQuest, (IdItemBase<std::string>), (Name, Description, Rewards, TimesToComplete, IsDisabled))

/// The daily quest for each tracked player action.
struct DailyQuestsConfig {
    static constexpr const char* ConfigKey = "DailyQuests";
    std::shared_ptr<const DailyQuest> CampaignDungeonCompleted, HeroLeveledUp, EventDungeonCompleted,
        PurchaseFromMerchant, GachaClaimed, DailyGiftsClaimed, QuickCombatCompleted, OtherQuestsCompleted;
};
BOOST_DESCRIBE_STRUCT(DailyQuestsConfig, (),
                      (CampaignDungeonCompleted, HeroLeveledUp, EventDungeonCompleted, PurchaseFromMerchant,
                       GachaClaimed, DailyGiftsClaimed, QuickCombatCompleted, OtherQuestsCompleted))

/// The daily quests of the game data, loaded on first use and cached. Thread-safe.
class DailyQuests : public IReadOnlyRepository<const DailyQuest, std::string> {
public:
    explicit DailyQuests(const IReadOnlyConfigHandler& configHandler) : _configHandler(configHandler) {}

    const DailyQuestsConfig& Config() const { return *GetContent().config; }
    /// The enabled quests, in the order of `DailyQuestsConfig`'s fields.
    const std::vector<std::shared_ptr<const DailyQuest>>& All() const { return GetContent().quests; }
    std::shared_ptr<const DailyQuest> Get(const std::string& id) const override;

private:
    struct Content {
        std::shared_ptr<const DailyQuestsConfig> config;
        std::vector<std::shared_ptr<const DailyQuest>> quests;
    };
    const Content& GetContent() const;

    const IReadOnlyConfigHandler& _configHandler;
    mutable std::mutex _mutex;
    mutable std::optional<Content> _content;
};

} // namespace Korvane::Model
