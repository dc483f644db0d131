#pragma once
#include "common/tasks/Task.h"

namespace Korvane::Client {
using namespace Common;

class BattlePassPayment;
class BattlePassService;
class IUiService;

class BattlePassPurchaseViewLoader : public Service {
public:
    BattlePassPurchaseViewLoader(const BattlePassService& battlePassService, IUiService& uiService,
                                 BattlePassPayment& payment)
        : _battlePassService(battlePassService), _uiService(uiService), _payment(payment) {}

    /// Offers the pass, and ends when the dialog has closed. Opens nothing for an owner, in a month without a pass,
    /// while an earlier call runs, or if the player moves to another screen before the product is known.
    Task<> TryShowAsync();
    /// The same at the player's request: logs a failure, and returns whether the player owns the pass afterwards.
    Task<bool> TryActivateBattlePass();

private:
    const BattlePassService& _battlePassService;
    IUiService& _uiService;
    BattlePassPayment& _payment;
    bool _isShowing = false;
};

} // namespace Korvane::Client
