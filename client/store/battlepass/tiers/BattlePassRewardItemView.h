/*
 * Declares the view of one reward and the alias for its factory. Initialize goes through the
 * presenter, which answers with calls to the setters here, and a click takes the way back from the
 * button through the presenter to the claim. Construct has to come before both.
 */
#pragma once
#include "client/foundation/objects/ViewFactory.h"
#include "client/store/battlepass/tiers/BattlePassRewardItemPresenter.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
using namespace Engine;

/// A reward of the pass: locked, claimable or claimed. It is hidden for a tier without that reward.
class BattlePassRewardItemView : public Component, public IBattlePassRewardItemView {
public:
    static constexpr const char* ResourcePath = "BattlePass/BattlePassRewardItem";

    void Construct(std::shared_ptr<BattlePassRewardItemPresenter> presenter) { _presenter = std::move(presenter); }
    /// Call it again whenever the state changes.
    void Initialize(const BattlePassRewardData& data) { _presenter->Initialize(*this, data); }

    // Switches the view's own object, so a hidden reward stays below its anchor, and a later
    // Initialize can show it again.
    void Show(bool value) override { object().SetActive(value); }
    void SetAmount(int rewardQuantity) override { _amount->text = std::to_string(rewardQuantity); }
    void SetIcon(const std::string& iconAssetPath) override;
    // Separate from SetBackground, which only picks the picture. A premium reward of a reached
    // tier has its background even without the pass, together with the locked indicator.
    void SetBackgroundActive(bool active) override { _background->object().SetActive(active); }
    void SetBackground(bool premium, bool hasBeenClaimed) override;
    void SetLockedIndicatorActive(bool active) override { _lockedIndicator->SetActive(active); }
    void SetClaimIndicatorActive(bool active) override;
    void SetClaimed(bool active) override;
    // The presenter passes true only for a claimable reward. The claim command checks the same
    // condition again, against newer data.
    void SetButtonInteractable(bool interactable) override { _button->SetEnabled(interactable); }
    BOOST_DESCRIBE_CLASS(BattlePassRewardItemView, (Component), (), (),
                         (_lockedIndicator, _rewardIcon, _tile, _background, _amount, _button, _claimIndicator,
                          _claimAnimation, _checkmark, _freeTile, _premiumTile, _unlockedBackground,
                          _claimedFreeBackground, _claimedPremiumBackground))

private:
    void Created() override;

    // Remembers which reward is shown, as the view keeps no copy of the data.
    std::shared_ptr<BattlePassRewardItemPresenter> _presenter;
    Ref<SceneObject> _lockedIndicator, _claimIndicator, _checkmark;
    Ref<TimelinePlayer> _claimAnimation;
    Ref<Image> _rewardIcon, _tile;
    Ref<Image> _background; // frames the tile of a reached tier; authored pointing up, and mirrored for a free reward
    Ref<Label> _amount;
    Ref<Button> _button;
    // The first two are for `_tile`, the other three for `_background`.
    std::shared_ptr<const Sprite> _freeTile, _premiumTile, _unlockedBackground, _claimedFreeBackground,
        _claimedPremiumBackground;
};

using BattlePassRewardItemViewFactory = ViewFactoryOf<BattlePassRewardItemView>;

} // namespace Korvane::Client
