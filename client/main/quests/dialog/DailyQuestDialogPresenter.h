#pragma once
#include "client/foundation/messages/SignalSubscriptions.h"
#include "client/main/quests/DailyQuestClaimService.h"
#include "client/main/quests/DailyQuestPresenter.h"
#include "engine/scene/Ref.h"

namespace Korvane::Client {
class DailyQuestView;
class LootTableService;

/// Fills the quest dialog, and fills it again after a claim and at the end of the day.
class DailyQuestDialogPresenter : public DailyQuestPresenter {
public:
    DailyQuestDialogPresenter(DailyQuestService& quests, const IPlayerProfileService& profile,
                              DailyQuestClaimService& claims, const LootTableService& lootTables,
                              ISignalBusAdapter& signalBus)
        : DailyQuestPresenter(quests, profile), _claims(claims), _lootTableService(lootTables),
          _signalBusAdapter(signalBus), _signals(std::in_place, signalBus) {}

    void Initialize(DailyQuestView& view);
    /// The button is off while the claim runs.
    Task<> ClaimDailyMegaQuest();
    /// Fires `DailyQuestClosedSignal`.
    void Dispose();

private:
    Task<> ReloadAsync();
    void UpdateView();
    void UpdateRows() const;
    void UpdateMegaPanel() const;

    DailyQuestClaimService& _claims;
    const LootTableService& _lootTableService;
    ISignalBusAdapter& _signalBusAdapter;
    std::optional<SignalSubscriptions> _signals;
    Engine::Ref<DailyQuestView> _view;
};

} // namespace Korvane::Client
