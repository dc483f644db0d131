/*
 * Declares the view of one tier and the alias for its factory. Construct has to run before
 * Initialize, which goes through the presenter stored there. The presenter calls straight back
 * into the setters of the same object: the rewards go on to the item views below the two anchors,
 * the rest to the meter and the labels. The presenter has no fields, so what a tier shows is held
 * by the elements of its view alone.
 */
#pragma once
#include "client/foundation/objects/ViewFactory.h"
#include "client/store/battlepass/tiers/BattlePassListItemPresenter.h"
#include "client/store/battlepass/tiers/BattlePassRewardItemView.h"
#include "engine/ui/controls/Slider.h"

namespace Korvane::Client {

/// A tier of the pass: its piece of the road, the free reward above and the premium one below.
class BattlePassListItemView : public Component, public IBattlePassListItemView {
public:
    static constexpr const char* ResourcePath = "BattlePass/BattlePassListItem";

    void Construct(std::shared_ptr<BattlePassListItemPresenter> presenter,
                   const BattlePassRewardItemViewFactory& rewardItemViewFactory);
    /// Call it again whenever the state changes.
    void Initialize(const BattlePassListItemData& data) { _presenter->Initialize(*this, data); }

    void SetTierText(const std::string& text) override { _tierText->text = text; }
    // The two tracks differ only in the anchor, below which SetReward looks for an existing item.
    void SetFreeReward(const BattlePassRewardData& data) override { SetReward(*_freeRewardAnchor, data); }
    void SetPremiumReward(const BattlePassRewardData& data) override { SetReward(*_premiumRewardAnchor, data); }
    void SetMeterBackgroundActive(bool left, bool right) override;
    void SetMeterFillActive(bool left, bool middle, bool right) override;
    void SetMeterEdgeSprite(MeterEdge edge) override;
    void ShrinkProgressionFill(bool shrinks) override;
    void SetStarMeterActive(bool active) override { _starMeter->SetActive(active); }
    void SetStarMeterText(const std::string& text) override { _starMeterText->text = text; }
    // Expects a fraction from 0 to 1, as Progress returns it.
    void SetStarMeterFillAmount(float amount) override { _starMeterSlider->Set(amount); }
    // Boost.Describe finds only the members listed here, so a new element has to be added to the
    // list too. The presenter and the factory are absent, as Construct supplies them.
    BOOST_DESCRIBE_CLASS(BattlePassListItemView, (Component), (), (),
                         (_freeRewardAnchor, _premiumRewardAnchor, _progressionBackgroundLeft,
                          _progressionBackgroundMiddle, _progressionBackgroundRight, _progressionFillLeft,
                          _progressionFillMiddle, _progressionFillRight, _leftEdgeSprite, _middleSprite,
                          _rightEdgeSprite, _middleFillShrinkFactor, _tierText, _starMeter, _starMeterSlider,
                          _starMeterText))

private:
    void SetReward(SceneObject& anchor, const BattlePassRewardData& data) const;

    std::shared_ptr<BattlePassListItemPresenter> _presenter;
    // Not owned, so the factory has to outlive the view. It is null until Construct has run, and
    // SetReward needs it for an anchor that is still empty.
    const BattlePassRewardItemViewFactory* _rewardItemViewFactory = nullptr;
    Ref<SceneObject> _freeRewardAnchor, _premiumRewardAnchor, _progressionBackgroundLeft, _progressionBackgroundRight,
        _progressionFillLeft, _progressionFillMiddle, _progressionFillRight, _starMeter;
    Ref<Image> _progressionBackgroundMiddle;
    std::shared_ptr<const Sprite> _leftEdgeSprite, _middleSprite, _rightEdgeSprite;
    float _middleFillShrinkFactor = 0.5f; // of the tiers behind the last one reached
    Ref<Slider> _starMeterSlider;
    Ref<Label> _tierText, _starMeterText;
};

using BattlePassListItemViewFactory = ViewFactoryOf<BattlePassListItemView>;

} // namespace Korvane::Client
