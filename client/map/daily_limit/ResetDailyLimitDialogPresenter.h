#pragma once
#include "client/services/resources/ResourceModel.h"
#include "common/tasks/Task.h"
#include "engine/scene/Ref.h"

namespace Korvane::Client {
using namespace Engine;
class DailyLimitResetCostProvider;
class IDateTimeService;
class ITimekeeperAdapter;
class MapNodeService;
class ResetDailyLimitCommand;
struct GlobalStateService;

class IResetDailyLimitDialogView {
public:
    virtual ~IResetDailyLimitDialogView() = default;
    /// Empty in the last minute.
    virtual void SetTimeRemainingUntilReset(const std::string& timeRemaining) = 0;
    virtual void SetCost(const ResourceModel& costResource, int cost) = 0;
    /// Without an offer the view says that no reset is left today.
    virtual void ShowOffer(bool value) = 0;
    virtual void SetResetButtonEnabled(bool value) = 0;
    virtual void CloseDialog() = 0;
};

/// Sells a reset for the current dungeon. Closes the dialog once the plays are back, bought or by the new day.
class ResetDailyLimitDialogPresenter : public std::enable_shared_from_this<ResetDailyLimitDialogPresenter> {
public:
    static constexpr float TimeRemainingRefreshInterval = 30; // seconds until the time first changes

    ResetDailyLimitDialogPresenter(ITimekeeperAdapter& clocks, DailyLimitResetCostProvider& costProvider,
                                   IDateTimeService& dateTimeService, GlobalStateService& globalStateService,
                                   MapNodeService& mapNodeService, std::shared_ptr<ResetDailyLimitCommand> command);

    void Setup(Ref<IResetDailyLimitDialogView> view);
    void OnUpdateTick();
    Task<> OnResetButtonClicked();

private:
    void SetTimeRemaining() const;
    void RefreshCost();
    Task<> OnNewDay();

    ITimekeeperAdapter& _clocks;
    const DailyLimitResetCostProvider& _costProvider;
    const IDateTimeService& _dateTimeService;
    const GlobalStateService& _globalStateService;
    MapNodeService& _mapNodeService;
    const std::shared_ptr<ResetDailyLimitCommand> _resetDailyLimitCommand;

    Ref<IResetDailyLimitDialogView> _view;
    std::string _dungeonNodeId;
    std::optional<int> _cost; // as shown
    DateTime _day;
    float _refreshTimer = 0;
};

} // namespace Korvane::Client
