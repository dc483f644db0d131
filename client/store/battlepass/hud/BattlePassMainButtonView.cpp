#include "client/store/battlepass/hud/BattlePassMainButtonView.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {

void BattlePassMainButtonView::Updated() {
    _presenter->UpdateTimer();
    _details->SetActive(!_disabledOverlay->active() && !_featureGateCover->active());
}

void BattlePassMainButtonView::ShowTier(const BattlePassListItemData& tier) {
    SetLook(Look::InProgress, tier.IsCompleted);
    _currentTier->text = std::to_string(tier.Index + 1);
    _progressionText->text = tier.ProgressText();
    _progressionSlider->Set(tier.Progress());
}

void BattlePassMainButtonView::SetLook(Look look, bool canClaim) {
    const bool isCompleted = look == Look::Completed;
    _disabledOverlay->SetActive(look == Look::Locked);
    _highlightDecoration->SetActive(canClaim);
    _background->sprite = canClaim ? _canClaimBackgroundSprite : _canNotClaimBackgroundSprite;
    _completedText->SetActive(isCompleted);
    _titleStrikethrough->SetActive(isCompleted);
    _title->color = isCompleted ? _seasonCompletedTitleColor : Color();
    for (const auto& element : _hideOnCompletion) element->SetActive(!isCompleted);
}

} // namespace Korvane::Client
