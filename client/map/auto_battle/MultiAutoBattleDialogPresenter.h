/*
 * Separates the dialog for several automatic battles into a view interface and the presenter that
 * holds its numbers. The view passes on slider values and button presses; the presenter clamps
 * them and answers through the setters. Setup must come first, as the other methods use the view
 * and the dungeon id that it stores. The battles themselves are left to the shared command.
 */
#pragma once
#include "client/services/resources/ResourceModel.h"
#include "common/tasks/Task.h"
#include "engine/scene/Ref.h"

namespace Korvane::Client {
using namespace Engine;
class AutoBattleCommand;
class DungeonCostProvider;
class IDailyLimitCalculator;
struct GlobalStateService;

class IMultiAutoBattleDialogView {
public:
    virtual ~IMultiAutoBattleDialogView() = default;
    virtual void SetupCost(const ResourceModel& costResource) = 0;
    virtual void SetMinNumBattles(int numBattles) = 0;
    virtual void SetMaxNumBattles(int numBattles) = 0;
    // Can be 0, below the minimum, when no battle is possible.
    virtual void SetCurrentNumBattles(int numBattles) = 0;
    virtual void SetTotalCost(int cost) = 0;
    virtual void SetAutoBattleButtonEnabled(bool value) = 0;
};

/// Lets the player choose how many automatic battles of the current dungeon to run.
class MultiAutoBattleDialogPresenter : public std::enable_shared_from_this<MultiAutoBattleDialogPresenter> {
public:
    static constexpr int MinNumBattles = 1;

    MultiAutoBattleDialogPresenter(std::shared_ptr<AutoBattleCommand> autoBattleCommand,
                                   DungeonCostProvider& costProvider, IDailyLimitCalculator& dailyLimitCalculator,
                                   GlobalStateService& globalStateService)
        : _autoBattleCommand(std::move(autoBattleCommand)), _costProvider(costProvider),
          _dailyBattlesLimitCalculator(dailyLimitCalculator), _globalStateService(globalStateService) {}

    /// Starts on the highest possible number.
    void Setup(Ref<IMultiAutoBattleDialogView> view);
    /// Clamps the number to what is possible.
    void SetNumBattles(int numBattles);
    // Needs no test of its own, as SetNumBattles clamps: at 5 of 5, the request for 6 gives 5
    // again.
    void OnNumBattlesIncrease() { SetNumBattles(_currentNumBattles + 1); }
    void OnNumBattlesDecrease() { SetNumBattles(_currentNumBattles - 1); }
    // Ends only when the command has, which includes the time that its result screens stay open.
    Task<> OnAutoBattleButtonClicked();

private:
    void UpdateMaxNumBattles();

    // Shared, because the command is still showing results when the dialog that started it has
    // closed.
    const std::shared_ptr<AutoBattleCommand> _autoBattleCommand;
    const DungeonCostProvider& _costProvider;
    const IDailyLimitCalculator& _dailyBattlesLimitCalculator;
    const GlobalStateService& _globalStateService;
    Ref<IMultiAutoBattleDialogView> _view;
    std::string _dungeonId;
    // The maximum is a snapshot, taken in Setup and after the battles; the clamping in between
    // doesn't ask the calculator again.
    int _currentNumBattles = 0, _maxNumBattles = 0;
};

} // namespace Korvane::Client
