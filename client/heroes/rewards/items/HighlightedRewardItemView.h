#pragma once
#include "client/heroes/rewards/items/HighlightedRewardItemPresenter.h"
#include "client/heroes/rewards/items/RewardItem.h"

namespace Engine {
class IDiContainerAdapter;
}

namespace Korvane::Client {

/// One reward shown large, with the player's balance counting up to its new value.
class HighlightedRewardItemView : public RewardItemBase {
public:
    void Construct(HighlightedRewardItemInfo& info, const ICharacterService& characters);

    void SetTitle(std::string title) { _title->text = std::move(title); }
    void SetAmount(int amount) { _amountText->text = "+" + std::to_string(amount); }
    void SetSmallIcon(std::shared_ptr<const Sprite> sprite) { _smallIcon->sprite = std::move(sprite); }
    void SetPreviousAmount(std::int64_t value) { _previousAmountText->text = std::to_string(value); }
    /// Says what the balance now suffices for.
    void SetGoalReached(std::string text);
    void SetRarityFrame(ResourceRarity rarity) { ShowRarityFrames(_frames, rarity); }
    /// Shows the amount as the balance `delay` seconds after the view has become active.
    void SetUpCountUpCoroutine(float delay, std::int64_t amount) { _countUpSteps.push_back(CountUp(delay, amount)); }

    BOOST_DESCRIBE_CLASS(HighlightedRewardItemView, (RewardItemBase), (), (),
                         (_title, _amountText, _smallIcon, _previousAmountText, _frames, _countUpDelayInSeconds,
                          _countUpDurationInSeconds, _numberOfCountUpSteps, _goalReached, _goalReachedText))

private:
    void Created() override;
    Routine CountUp(float delay, std::int64_t amount);

    Ref<Label> _title, _amountText, _previousAmountText, _goalReachedText;
    Ref<Image> _smallIcon;
    Ref<SceneObject> _goalReached;
    std::vector<RarityFrame> _frames;
    float _countUpDelayInSeconds = 0, _countUpDurationInSeconds = 0;
    int _numberOfCountUpSteps = 0;
    std::vector<Routine> _countUpSteps; // not started yet
};

class HighlightedRewardItemViewFactory {
public:
    explicit HighlightedRewardItemViewFactory(IDiContainerAdapter& adapter) : _diContainerAdapter(adapter) {}
    /// Throws an ArgumentException for an amount that is not positive or a resource without an icon path.
    HighlightedRewardItemView& Create(SceneObject& parent, const ResourceModel& resourceModel, int amount) const;

private:
    const IDiContainerAdapter& _diContainerAdapter;
};

} // namespace Korvane::Client
