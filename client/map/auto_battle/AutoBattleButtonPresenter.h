/*
 * Splits the auto battle button into a view interface, a refresher that works out the button's
 * state and a presenter that reacts to setup and clicks. The refresher gets the view and the node
 * id with each call and stores neither, so one instance can serve several presenters. The
 * presenter does store them, which is why Setup must come before OnClicked.
 */
#pragma once
#include "common/tasks/Task.h"
#include "engine/scene/Ref.h"

namespace Korvane::Client {
using namespace Engine;
class DailyLimitResetCostProvider;
class DungeonInfoAutoBattleCommand;
class MapNodeService;
struct GlobalStateService;

class IAutoBattleButtonView {
public:
    virtual ~IAutoBattleButtonView() = default;
    virtual void SetButtonEnabled(bool value) = 0;
    // Separate from the enabled state: a node that cannot be auto looted but has resets left gets
    // false here and still has a disabled button.
    virtual void SetBattlesMaxedOut(bool hasMaxedOutResets) = 0;
};

/// Enables the button for a node with three stars that has resets left today.
class AutoBattleButtonViewRefresher {
public:
    AutoBattleButtonViewRefresher(MapNodeService& mapNodeService, DailyLimitResetCostProvider& resetCostProvider)
        : _mapNodeService(mapNodeService), _resetCostProvider(resetCostProvider) {}
    void Refresh(IAutoBattleButtonView& view, const std::string& dungeonNodeId) const;

private:
    const MapNodeService& _mapNodeService;
    const DailyLimitResetCostProvider& _resetCostProvider;
};

class AutoBattleButtonPresenter : public std::enable_shared_from_this<AutoBattleButtonPresenter> {
public:
    AutoBattleButtonPresenter(std::shared_ptr<DungeonInfoAutoBattleCommand> command,
                              AutoBattleButtonViewRefresher& refresher, GlobalStateService& globalStateService,
                              MapNodeService& mapNodeService)
        : _command(std::move(command)), _refresher(refresher), _globalStateService(globalStateService),
          _mapNodeService(mapNodeService) {}

    /// For the current dungeon.
    void Setup(Ref<IAutoBattleButtonView> view);
    void OnClicked();

private:
    /// Does nothing if the button is gone by then.
    Task<> RefreshAfter(Task<> task);

    const std::shared_ptr<DungeonInfoAutoBattleCommand> _command;
    // Held by reference like the services below, so it must outlive the presenter.
    const AutoBattleButtonViewRefresher& _refresher;
    const GlobalStateService& _globalStateService;
    MapNodeService& _mapNodeService;
    Ref<IAutoBattleButtonView> _view;
    // Taken from the global state once, in Setup, so later refreshes and clicks stay with the same
    // dungeon.
    std::string _dungeonNodeId;
};

} // namespace Korvane::Client
