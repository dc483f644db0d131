#include "client/store/battlepass/hud/BattlePassMainButtonPresenter.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {

void BattlePassMainButtonPresenter::Initialize(IBattlePassMainButtonView& view) {
    _view = &view;
    for (auto* changed : {&_battlePassService.StarsReceived, &_battlePassService.RewardCollected})
        _subscriptions.push_back(changed->Subscribe([this] { SetProgress(); }));
    _subscriptions.push_back(_profile.Model().PlayerProfile.Changed.Subscribe([this](auto&, auto&) { SetProgress(); }));
    UpdateTimer();
}

void BattlePassMainButtonPresenter::UpdateTimer() {
    if (const auto month = _battlePassService.Month(); std::exchange(_month, month) != month) {
        SetProgress();
        LoadNewMonth();
    }
    if (!_battlePass) return;
    if (const auto text = _countdown.Update(_battlePass->ValidFor)) {
        _view->SetRemainingTimer(*text);
        SetProgress();
    }
}

Task<> BattlePassMainButtonPresenter::LoadNewMonth() {
    while (!_battlePassService.IsLoaded())
        co_await TryAwaitWithBackoff(_battlePassService.NotifyScoreChanged(),
                                     "[BattlePassMainButtonPresenter] The new month could not be read");
}

void BattlePassMainButtonPresenter::SetProgress() {
    _battlePass = _battlePassService.GetCurrentBattlePass();
    if (!_battlePass) return _view->ShowLocked();
    const auto tiers = GetBattlePassTiers(_battlePassService);
    if (tiers.empty()) return;
    const auto current = std::ranges::find_if_not(tiers, &BattlePassListItemData::IsSettled);
    if (current == tiers.end())
        _view->ShowCompleted();
    else
        _view->ShowTier(*current);
}

} // namespace Korvane::Client
