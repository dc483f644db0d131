#pragma once
#include "common/tasks/Task.h"
#include <string>

namespace Common {
class ISignalBusAdapter;
}

namespace Korvane::Client {
using namespace Common;
class DungeonCostProvider;
class IDailyLimitCalculator;
class IPlayerProfileService;
class IUiService;
class MapNodeService;
class RefillButtonClickedCommand;

/// Opens the dialog that the auto battle button leads to: the one for the number of battles or, if none is possible,
/// the one that sells what is missing.
class DungeonInfoAutoBattleCommand : public std::enable_shared_from_this<DungeonInfoAutoBattleCommand> {
public:
    DungeonInfoAutoBattleCommand(DungeonCostProvider& costProvider, IDailyLimitCalculator& dailyLimitCalculator,
                                 MapNodeService& mapNodeService, IUiService& uiService,
                                 RefillButtonClickedCommand& refillCommand)
        : _costProvider(costProvider), _dailyLimitCalculator(dailyLimitCalculator), _mapNodeService(mapNodeService),
          _uiService(uiService), _refillCommand(refillCommand) {}

    /// Ends when that dialog has closed; for the refill dialog, at once.
    Task<> ExecuteAsync(std::string dungeonNodeId);

private:
    const DungeonCostProvider& _costProvider;
    const IDailyLimitCalculator& _dailyLimitCalculator;
    MapNodeService& _mapNodeService;
    IUiService& _uiService;
    const RefillButtonClickedCommand& _refillCommand;
};

/// Wins battles without a fight, closes all dialogs and shows the results. It outlives the dialog that started it.
class AutoBattleCommand : public std::enable_shared_from_this<AutoBattleCommand> {
public:
    AutoBattleCommand(MapNodeService& mapNodeService, IUiService& uiService,
                      IPlayerProfileService& playerProfileService, ISignalBusAdapter& signalBus)
        : _mapNodeService(mapNodeService), _uiService(uiService), _playerProfileService(playerProfileService),
          _signalBusAdapter(signalBus) {}

    Task<> ExecuteAsync(std::string dungeonId, int numTimes);

private:
    MapNodeService& _mapNodeService;
    IUiService& _uiService;
    IPlayerProfileService& _playerProfileService;
    ISignalBusAdapter& _signalBusAdapter;
};

} // namespace Korvane::Client
