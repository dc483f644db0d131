/*
 * Draws one tier of the pass. The presenter decides what is shown, and the methods here only
 * switch objects, pictures and scale accordingly. The two reward items are created on first use
 * and refilled from then on.
 */
#include "client/store/battlepass/tiers/BattlePassListItemView.h"

namespace Korvane::Client {

void BattlePassListItemView::Construct(std::shared_ptr<BattlePassListItemPresenter> presenter,
                                       const BattlePassRewardItemViewFactory& rewardItemViewFactory) {
    _presenter = std::move(presenter);
    _rewardItemViewFactory = &rewardItemViewFactory;
}

void BattlePassListItemView::SetReward(SceneObject& anchor, const BattlePassRewardData& data) const {
    // An anchor that has an item already gets it refilled, so calling Initialize again doesn't
    // stack a second one on top.
    if (const auto item = anchor.GetInChildren<BattlePassRewardItemView>(true))
        item->Initialize(data);
    else
        _rewardItemViewFactory->Create(anchor, data);
}

void BattlePassListItemView::SetMeterBackgroundActive(bool left, bool right) {
    _progressionBackgroundLeft->SetActive(left);
    _progressionBackgroundRight->SetActive(right);
}

void BattlePassListItemView::SetMeterFillActive(bool left, bool middle, bool right) {
    _progressionFillLeft->SetActive(left);
    _progressionFillMiddle->SetActive(middle);
    _progressionFillRight->SetActive(right);
}

void BattlePassListItemView::SetMeterEdgeSprite(MeterEdge edge) {
    _progressionBackgroundMiddle->sprite = edge == MeterEdge::Left    ? _leftEdgeSprite
                                           : edge == MeterEdge::Right ? _rightEdgeSprite
                                                                      : _middleSprite;
}

void BattlePassListItemView::ShrinkProgressionFill(bool shrinks) {
    // The scale is assigned and not multiplied, so with the default factor repeated calls stay at
    // 0.5 and don't go on to 0.25.
    _progressionFillMiddle->scale = vec3(shrinks ? _middleFillShrinkFactor : 1);
}

} // namespace Korvane::Client
