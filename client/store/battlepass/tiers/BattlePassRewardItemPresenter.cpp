/*
 * Derives the look of one reward from its data, and turns a click into a claim for the reward it
 * was last given.
 */
#include "client/store/battlepass/tiers/BattlePassRewardItemPresenter.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/store/battlepass/tiers/BattlePassRewardClickedCommand.h"

namespace Korvane::Client {

void BattlePassRewardItemPresenter::Initialize(IBattlePassRewardItemView& view, const BattlePassRewardData& data) {
    // Stored before the early return, so that even for an absent reward OnClicked doesn't name the
    // previous one.
    _data = data;
    view.Show(data.Reward.has_value());
    // The hidden elements keep their old values until a later call brings a reward.
    if (!data.Reward) return;
    view.SetAmount(data.Reward->Quantity);
    view.SetIcon(_resourceFacade.Get(data.Reward->ResourceId).Blueprint->IconAssetPath);
    view.SetBackgroundActive(data.IsCompleted);
    view.SetBackground(data.IsPremium, data.HasBeenClaimed);
    view.SetLockedIndicatorActive(data.ShouldBeLocked());
    view.SetClaimIndicatorActive(data.IsClaimable());
    view.SetClaimed(data.HasBeenClaimed);
    view.SetButtonInteractable(data.IsClaimable());
}

void BattlePassRewardItemPresenter::OnClicked() const { _clickedCommand.Execute(_data.Index, _data.IsPremium); }

} // namespace Korvane::Client
