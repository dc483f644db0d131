#include "client/store/battlepass/hud/BattlePassPipPresenter.h"
#include "client/store/battlepass/tiers/BattlePassListItemData.h"

namespace Korvane::Client {

void BattlePassPipPresenter::Initialize(Ref<IPipView> view) {
    View = std::move(view);
    _starsReceived = _battlePassService.StarsReceived.Subscribe([this] { UpdateStatus(); });
    _dialogClosed.emplace(_signalBus, [this](const auto&) { UpdateStatus(); });
    UpdateStatus();
}

bool BattlePassPipPresenter::ShouldEnablePip() {
    return std::ranges::any_of(GetBattlePassTiers(_battlePassService), &BattlePassListItemData::IsClaimable);
}

} // namespace Korvane::Client
