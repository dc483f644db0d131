#include "client/store/battlepass/dialog/BattlePassDialogPresenter.h"
#include "client/foundation/dialogs/overlays/SpinnerOverlay.h"
#include "client/store/battlepass/BattlePassAnalytics.h"
#include "client/store/battlepass/purchase/BattlePassPurchaseViewLoader.h"

namespace Korvane::Client {

void BattlePassDialogPresenter::Setup(Engine::Ref<IBattlePassDialogView> view, const std::string& originLocation) {
    _view = std::move(view);
    _starsReceived = _battlePassService.StarsReceived.Subscribe([this] { ShowTiers(); });
    _rewardCollected = _battlePassService.RewardCollected.Subscribe([this] {
        ShowTiers();
        if (_view) _view->ScrollTo(GetLastCollectedIndex());
    });
    if (!originLocation.empty()) _analytics.LogBattlePassVisit(originLocation);
    ShowSeason();
}

Task<> BattlePassDialogPresenter::ShowSeason() {
    _month = _battlePassService.Month();
    _battlePass = nullptr;
    if (!_battlePassService.IsLoaded()) {
        _view->SetTiers({});
        co_await AwaitBehindSpinner(_battlePassService.LoadAsync());
    }
    if (!_view) co_return;
    _battlePass = _battlePassService.GetCurrentBattlePass();
    if (!_battlePass) co_return _view->CloseDialog();
    _view->SetTitle(_battlePass->Name);
    ShowTiers();
    _view->ScrollTo(GetLastCollectedIndex());
    OnUpdateTick();
}

void BattlePassDialogPresenter::ShowTiers() const {
    if (!_view) return;
    _view->SetTiers(GetBattlePassTiers(_battlePassService));
    _view->SetActivateButtonActive(!_battlePassService.OwnsBattlePass());
}

int BattlePassDialogPresenter::GetLastCollectedIndex() const {
    const auto lastOf = [this](bool premium) {
        const auto& collected = _battlePassService.GetCollectedRewards(premium);
        return collected.empty() ? 0 : std::ranges::max(collected);
    };
    return _battlePassService.OwnsBattlePass() ? std::min(lastOf(false), lastOf(true)) : lastOf(false);
}

void BattlePassDialogPresenter::OnUpdateTick() {
    if (!_battlePass) return;
    if (_month != _battlePassService.Month())
        ShowSeason();
    else if (const auto text = _countdown.Update(_battlePass->ValidFor))
        _view->SetRemainingTime(*text);
}

Task<> BattlePassDialogPresenter::ActivateBattlePass() {
    _view->SetActivateButtonInteractive(false);
    if (co_await _purchaseViewLoader.TryActivateBattlePass()) ShowTiers();
    if (_view) _view->SetActivateButtonInteractive(true);
}

} // namespace Korvane::Client
