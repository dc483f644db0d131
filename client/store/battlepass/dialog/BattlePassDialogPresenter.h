#pragma once
#include "client/services/battlepass/BattlePassService.h"
#include "client/store/battlepass/tiers/BattlePassListItemData.h"
#include "engine/scene/Ref.h"

namespace Korvane::Client {

class BattlePassAnalytics;
class BattlePassPurchaseViewLoader;

struct IBattlePassDialogView {
    virtual ~IBattlePassDialogView() = default;
    virtual void SetTitle(const std::string& seasonName) = 0;
    virtual void SetRemainingTime(const std::string& time) = 0;
    virtual void SetTiers(const std::vector<BattlePassListItemData>& tiers) = 0;
    /// Brings that tier to the left edge, as far as the list allows.
    virtual void ScrollTo(int index) = 0;
    virtual void SetActivateButtonActive(bool active) = 0;
    virtual void SetActivateButtonInteractive(bool isInteractive) = 0;
    virtual void CloseDialog() = 0;
};

/// Shows this month's pass, and the next one's when the month ends.
class BattlePassDialogPresenter : public std::enable_shared_from_this<BattlePassDialogPresenter> {
public:
    BattlePassDialogPresenter(BattlePassService& battlePassService, const IDateTimeService& dateTimeService,
                              BattlePassPurchaseViewLoader& purchaseViewLoader, BattlePassAnalytics& analytics)
        : _battlePassService(battlePassService), _countdown(dateTimeService, false),
          _purchaseViewLoader(purchaseViewLoader), _analytics(analytics) {}

    /// The visit is logged unless `originLocation` is empty.
    void Setup(Engine::Ref<IBattlePassDialogView> view, const std::string& originLocation);
    void OnUpdateTick();
    Task<> ActivateBattlePass();

private:
    Task<> ShowSeason();
    void ShowTiers() const;
    int GetLastCollectedIndex() const;

    BattlePassService& _battlePassService;
    SeasonCountdown _countdown;
    BattlePassPurchaseViewLoader& _purchaseViewLoader;
    BattlePassAnalytics& _analytics;
    Engine::Ref<IBattlePassDialogView> _view;
    DateTime _month;
    std::shared_ptr<const Model::BattlePass> _battlePass; // null while a season loads
    Subscription _rewardCollected, _starsReceived;
};

} // namespace Korvane::Client
