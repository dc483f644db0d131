/*
 * Turns a quest's reward data into lists by kind, and draws such lists as a row of icons that
 * shrinks to fit.
 */
#include "client/main/quests/dialog/QuestRewards.h"
#include "client/services/loot/LootTableService.h"
#include "engine/ui/Layout.h"

namespace Korvane::Client {

QuestRewards::QuestRewards(const Model::DailyQuestRewards& rewards, const LootTableService& lootTables,
                           int Model::LootTableItem::* amount) {
    // An id without a table leaves Loot empty. The member pointer picks which number of an item
    // becomes its quantity.
    if (const auto table = lootTables.Get(rewards.LootTableId))
        for (const auto& item : table->Items) Loot.push_back({item.ResourceId, item.*amount});
    if (rewards.SoftCurrencyAmount > 0) SoftCurrency.push_back({"currency_soft", rewards.SoftCurrencyAmount});
    if (rewards.PlayerExperience > 0) PlayerExperience.push_back({"collectable_player_xp", rewards.PlayerExperience});
}

void QuestRewardsView::Set(std::initializer_list<std::vector<Model::ResourceQuantity>> rewards) {
    for (const auto& icon : std::exchange(_icons, {})) icon->Destroy();
    for (const auto& list : rewards)
        for (const auto& reward : list)
            _icons.emplace_back(Copy(_rewardTemplate->object(), *_content))->Get<RewardView>()->Set(reward);
    const float width = _content->Get<Layout>()->PreferredSize(0).x;
    // With a maximum of 400, a content width of 500 gives a scale of 0.8. Narrower content goes
    // back to 1, which undoes the scale of an earlier call.
    object().scale = vec3(width > _maxWidth ? _maxWidth / width : 1);
}

} // namespace Korvane::Client
