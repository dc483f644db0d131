/*
 * Declares the link between quest data and the dialog view. The base class answers questions about
 * the mega quest and the end of the day, while this class adds loot, analytics and the signals
 * that cause a refill. The services are held by reference, so they must outlive the presenter.
 */
#pragma once
#include "client/foundation/messages/SignalSubscriptions.h"
#include "client/main/quests/DailyQuestPresenter.h"
#include "client/main/quests/QuestView.h"

namespace Korvane::Client {
class DailyQuestView;
class LootTableService;

/// Fills the quest dialog, and fills it again after a claim and at the end of the day.
class DailyQuestDialogPresenter : public DailyQuestPresenter {
public:
    DailyQuestDialogPresenter(DailyQuestService& quests, const IPlayerProfileService& profile,
                              const LootTableService& lootTables, DailyQuestAnalytics& analytics,
                              ISignalBusAdapter& signalBus)
        : DailyQuestPresenter(quests, profile), _lootTableService(lootTables), _analytics(analytics),
          _signalBusAdapter(signalBus), _signals(std::in_place, signalBus) {}

    void Initialize(DailyQuestView& view);
    /// Fires `DailyQuestClosedSignal`.
    void Dispose();

private:
    Task<> ReloadAsync();
    void UpdateView();
    void UpdateRows();
    void UpdateMegaPanel();
    std::vector<Model::ResourceQuantity> GetRewards(const Model::DailyQuest& quest) const;

    const LootTableService& _lootTableService;
    DailyQuestAnalytics& _analytics;
    ISignalBusAdapter& _signalBusAdapter;
    // Optional so that disposing can end the subscriptions while the presenter itself lives on.
    std::optional<SignalSubscriptions> _signals;
    // Empty until initialization; the callbacks test it before use.
    Ref<DailyQuestView> _view;
};

} // namespace Korvane::Client
