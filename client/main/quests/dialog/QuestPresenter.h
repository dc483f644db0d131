/*
 * Declares the presenter behind one quest row, which adds the claim, the loot tables and the
 * analytics to what its base class offers.
 */
#pragma once
#include "client/main/quests/DailyQuestClaimService.h"
#include "client/main/quests/DailyQuestPresenter.h"
#include "engine/scene/Ref.h"

namespace Korvane::Client {
class LootTableService;
class QuestView;

/// Fills one quest's row and claims its reward.
class QuestPresenter : public DailyQuestPresenter {
public:
    QuestPresenter(DailyQuestService& quests, const IPlayerProfileService& profile, DailyQuestClaimService& claims,
                   const LootTableService& lootTables, DailyQuestAnalytics& analytics)
        : DailyQuestPresenter(quests, profile), _claims(claims), _lootTableService(lootTables), _analytics(analytics) {}

    // Call it before ClaimReward, which uses both the view and the quest.
    void Initialize(QuestView& view, std::shared_ptr<const Model::DailyQuest> quest);
    /// The row's button is off while the claim runs.
    Task<> ClaimReward();

private:
    void SetStatus();

    DailyQuestClaimService& _claims;
    const LootTableService& _lootTableService;
    DailyQuestAnalytics& _analytics;
    // Tests false once the row is gone, which ClaimReward checks after its wait.
    Engine::Ref<QuestView> _view;
    std::shared_ptr<const Model::DailyQuest> _quest;
};

} // namespace Korvane::Client
