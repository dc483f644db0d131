/*
 * Draws one reward and reports clicks on its button to the presenter.
 */
#include "client/store/battlepass/tiers/BattlePassRewardItemView.h"
#include "client/services/resources/ResourceAssets.h"

namespace Korvane::Client {

void BattlePassRewardItemView::Created() {
    Listen(_button->Clicked, [this] { _presenter->OnClicked(); });
}

void BattlePassRewardItemView::SetIcon(const std::string& iconAssetPath) {
    _rewardIcon->sprite = LoadResourceIcon(iconAssetPath);
}

void BattlePassRewardItemView::SetBackground(bool premium, bool hasBeenClaimed) {
    _tile->sprite = premium ? _premiumTile : _freeTile;
    _background->object().scale.y = premium ? 1 : -1;
    const auto& claimedBackground = premium ? _claimedPremiumBackground : _claimedFreeBackground;
    // The claimed picture depends on the track, while one unclaimed picture serves both.
    _background->sprite = hasBeenClaimed ? claimedBackground : _unlockedBackground;
}

void BattlePassRewardItemView::SetClaimIndicatorActive(bool active) {
    _claimIndicator->SetActive(active);
    _claimAnimation->SetEnabled(active);
    // The animation may be stopped halfway, so its object is put back to its origin.
    if (!active) _claimAnimation->object().position = vec3(0);
}

void BattlePassRewardItemView::SetClaimed(bool active) {
    _checkmark->SetActive(active);
    // Also sets full opacity again, since the same view may next show a reward that is still
    // unclaimed.
    _amount->object().alpha = _rewardIcon->object().alpha = active ? 0.25f : 1;
}

} // namespace Korvane::Client
