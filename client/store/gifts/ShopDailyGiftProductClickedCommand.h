/*
 * Brings together the services that a tap on a daily gift needs: claiming, logging, showing the
 * rewards and signalling.
 */
#pragma once
#include "common/tasks/Task.h"

namespace Common {
class ISignalBusAdapter;
} // namespace Common

namespace Korvane::Client {
using namespace Common;

class DailyGiftAnalytics;
class IDailyGiftService;
class IUiService;

/// Claims a gift behind a spinner and shows what it held.
class ShopDailyGiftProductClickedCommand : public Service {
public:
    ShopDailyGiftProductClickedCommand(IUiService& uiService, IDailyGiftService& dailyGiftService,
                                       DailyGiftAnalytics& analytics, ISignalBusAdapter& signalBusAdapter)
        : _uiService(uiService), _dailyGiftService(dailyGiftService), _analytics(analytics),
          _signalBusAdapter(signalBusAdapter) {}

    // The tile's presenter keeps its taps from overlapping and catches a failed claim. showChest
    // changes only how the rewards are shown, not what is claimed.
    Task<> ExecuteAsync(int index, bool showChest);

private:
    IUiService& _uiService;
    IDailyGiftService& _dailyGiftService;
    DailyGiftAnalytics& _analytics;
    ISignalBusAdapter& _signalBusAdapter;
};

} // namespace Korvane::Client
