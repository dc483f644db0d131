#pragma once
#include "client/store/battlepass/dialog/BattlePassRewardItemView.h"
#include "engine/ui/Slider.h"

namespace Engine {
class IDiContainerAdapter;
} // namespace Engine

namespace Korvane::Client {

/// A tier of the pass: its piece of the road, the free reward above and the premium one below.
class BattlePassListItemView : public Component {
public:
    static constexpr const char* ResourcePath = "BattlePass/BattlePassListItem";

    void Construct(const IDiContainerAdapter& diContainerAdapter) { _diContainerAdapter = &diContainerAdapter; }
    /// Call it again whenever the state changes.
    void SetUp(const BattlePassListItemData& data);
    BOOST_DESCRIBE_CLASS(BattlePassListItemView, (Component), (), (),
                         (_freeRewardAnchor, _premiumRewardAnchor, _progressionBackgroundLeft,
                          _progressionBackgroundRight, _progressionFillLeft, _progressionFillMiddle,
                          _progressionFillRight, _middleFillShrinkFactor, _tierText, _starMeter, _starMeterSlider,
                          _starMeterText))

private:
    void SetReward(SceneObject& anchor, const BattlePassRewardData& data) const;

    const IDiContainerAdapter* _diContainerAdapter = nullptr;
    Ref<SceneObject> _freeRewardAnchor, _premiumRewardAnchor, _progressionBackgroundLeft, _progressionBackgroundRight,
        _progressionFillLeft, _progressionFillMiddle, _progressionFillRight, _starMeter;
    float _middleFillShrinkFactor = 0.5f; // of the tiers behind the last one reached
    Ref<Slider> _starMeterSlider;
    Ref<Label> _tierText, _starMeterText;
};

} // namespace Korvane::Client
