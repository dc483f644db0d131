#pragma once
#include "client/widgets/resources/RewardView.h"
#include "engine/assets/Asset.h"
#include "model/resources/Loot.h"
#include "model/rewards/DailyQuests.h"

namespace Korvane::Client {
class LootTableService;

/// What a quest pays, by kind. A kind that it doesn't pay is empty.
struct QuestRewards {
    /// `amount` is what an item of the loot table counts as.
    QuestRewards(const Model::DailyQuestRewards& rewards, const LootTableService& lootTables,
                 int Model::LootTableItem::* amount);
    std::vector<Model::ResourceQuantity> Loot, SoftCurrency, PlayerExperience;
};

/// Shows one icon for each reward.
class QuestRewardsView : public Component {
public:
    /// Replaces the icons by those of these lists, in their order.
    void Set(std::initializer_list<std::vector<Model::ResourceQuantity>> rewards);
    BOOST_DESCRIBE_CLASS(QuestRewardsView, (Component), (), (), (_content, _rewardTemplate, _maxWidth))

private:
    Ref<SceneObject> _content; // lays out the icons
    Template<RewardView> _rewardTemplate;
    float _maxWidth = 0; // at a scale of 1; more icons are drawn smaller
    std::vector<Ref<SceneObject>> _icons;
};

} // namespace Korvane::Client
