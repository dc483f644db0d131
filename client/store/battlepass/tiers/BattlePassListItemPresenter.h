#pragma once
#include "client/store/battlepass/tiers/BattlePassListItemData.h"

namespace Korvane::Client {

/// Which picture the middle of a tier's meter has.
enum class MeterEdge { None, Left, Right };

struct IBattlePassListItemView {
    virtual ~IBattlePassListItemView() = default;
    virtual void SetTierText(const std::string& text) = 0;
    virtual void SetFreeReward(const BattlePassRewardData& data) = 0;
    virtual void SetPremiumReward(const BattlePassRewardData& data) = 0;
    virtual void SetMeterBackgroundActive(bool left, bool right) = 0;
    virtual void SetMeterFillActive(bool left, bool middle, bool right) = 0;
    virtual void SetMeterEdgeSprite(MeterEdge edge) = 0;
    virtual void ShrinkProgressionFill(bool shrinks) = 0;
    virtual void SetStarMeterActive(bool active) = 0;
    virtual void SetStarMeterText(const std::string& text) = 0;
    virtual void SetStarMeterFillAmount(float amount) = 0;
};

class BattlePassListItemPresenter {
public:
    /// Sets every element, so it may be called again for a view whose tier has changed.
    void Initialize(IBattlePassListItemView& view, const BattlePassListItemData& data) const;
};

} // namespace Korvane::Client
