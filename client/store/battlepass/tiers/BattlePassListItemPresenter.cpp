/*
 * Translates the standing of one tier into the pieces of its meter, its texts and its two rewards.
 */
#include "client/store/battlepass/tiers/BattlePassListItemPresenter.h"

namespace Korvane::Client {

void BattlePassListItemPresenter::Initialize(IBattlePassListItemView& view, const BattlePassListItemData& data) const {
    view.SetTierText(std::to_string(data.Index + 1));
    view.SetFreeReward(data.Free);
    view.SetPremiumReward(data.Premium);

    const bool isFirst = data.Index == 0;
    view.SetMeterBackgroundActive(!isFirst, !data.IsLast);
    // The right piece waits for the next tier: with three tiers reached of five, the fill ends in
    // the middle of the third.
    view.SetMeterFillActive(data.IsCompleted && !isFirst, data.IsCompleted, data.IsCompleted && data.IsNextCompleted);
    // A lone tier is both first and last, and gets the right edge.
    view.SetMeterEdgeSprite(data.IsLast ? MeterEdge::Right : isFirst ? MeterEdge::Left : MeterEdge::None);
    view.ShrinkProgressionFill(data.IsNextCompleted);

    view.SetStarMeterActive(!data.IsCompleted && data.IsPreviousCompleted);
    view.SetStarMeterText(data.ProgressText());
    view.SetStarMeterFillAmount(data.Progress());
}

} // namespace Korvane::Client
