#pragma once
#include "client/services/battlepass/BattlePassService.h"
#include "client/store/battlepass/tiers/BattlePassListItemData.h"

namespace Korvane::Client {

struct IBattlePassMainButtonView {
    virtual ~IBattlePassMainButtonView() = default;
    /// There is no pass this month.
    virtual void ShowLocked() = 0;
    /// The first tier with something left to claim.
    virtual void ShowTier(const BattlePassListItemData& tier) = 0;
    virtual void ShowCompleted() = 0;
    virtual void SetRemainingTimer(const std::string& time) = 0;
};

/// Keeps the main screen's pass button current, also across the end of a month. The view owns it.
class BattlePassMainButtonPresenter : public CoroutineOwner {
public:
    BattlePassMainButtonPresenter(BattlePassService& battlePassService, const IDateTimeService& dateTimeService,
                                  IPlayerProfileService& profile)
        : _battlePassService(battlePassService), _countdown(dateTimeService, true), _profile(profile) {}

    void Initialize(IBattlePassMainButtonView& view);
    /// Call it every frame.
    void UpdateTimer();

private:
    void SetProgress();
    /// Tries again until it succeeds.
    Task<> LoadNewMonth();

    BattlePassService& _battlePassService;
    SeasonCountdown _countdown;
    IPlayerProfileService& _profile;
    IBattlePassMainButtonView* _view = nullptr;
    std::optional<DateTime> _month;
    std::shared_ptr<const Model::BattlePass> _battlePass;
    std::vector<Subscription> _subscriptions;
};

} // namespace Korvane::Client
