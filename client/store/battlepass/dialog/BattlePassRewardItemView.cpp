#include "client/store/battlepass/dialog/BattlePassRewardItemView.h"
#include "client/heroes/resources/ResourceAssets.h"
#include "client/store/battlepass/dialog/BattlePassRewardClickedCommand.h"

namespace Korvane::Client {

void BattlePassRewardItemView::Construct(IResourceFacade& resourceFacade,
                                         BattlePassRewardClickedCommand& clickedCommand) {
    _resourceFacade = &resourceFacade;
    _clickedCommand = &clickedCommand;
}

void BattlePassRewardItemView::SetUp(const BattlePassRewardData& data) {
    object().SetActive(data.Reward.has_value());
    if (!data.Reward) return;
    _amount->text = std::to_string(data.Reward->Quantity);
    _rewardIcon->sprite = LoadResourceIcon(*_resourceFacade, data.Reward->ResourceId);
    _amount->object().alpha = _rewardIcon->object().alpha = data.HasBeenClaimed ? 0.25f : 1;
    _background->sprite = data.IsPremium ? _premiumBackground : _freeBackground;
    _background->color = data.IsCompleted ? Color() : _unreachedTint;

    _lockedIndicator->SetActive(data.ShouldBeLocked());
    _checkmark->SetActive(data.HasBeenClaimed);
    _claimIndicator->SetActive(data.IsClaimable());
    _claimAnimation->SetEnabled(data.IsClaimable());
    if (!data.IsClaimable()) _claimAnimation->object().position = vec3(0);
    _button->SetEnabled(data.IsClaimable());
    _clicked = _button->Clicked.Subscribe([this, data] { _clickedCommand->Execute(data.Index, data.IsPremium); });
}

} // namespace Korvane::Client
