#include "client/heroes/rewards/items/HighlightedRewardItemView.h"
#include "common/checks/Checks.h"
#include "engine/assets/DiContainerAdapter.h"

namespace Korvane::Client {

void HighlightedRewardItemView::Construct(HighlightedRewardItemInfo& info, const ICharacterService& characters) {
    HighlightedRewardItemPresenter(
        *this, info, {_countUpDelayInSeconds, _countUpDurationInSeconds, _numberOfCountUpSteps}, characters)
        .Setup();
}

void HighlightedRewardItemView::SetGoalReached(std::string text) {
    _goalReachedText->text = std::move(text);
    _goalReached->SetActive(true);
}

void HighlightedRewardItemView::Created() {
    for (auto& step : std::exchange(_countUpSteps, {})) Start(std::move(step));
}

Routine HighlightedRewardItemView::CountUp(float delay, std::int64_t amount) {
    co_await Seconds{delay};
    SetPreviousAmount(amount);
}

HighlightedRewardItemView&
HighlightedRewardItemViewFactory::Create(SceneObject& parent, const ResourceModel& resourceModel, int amount) const {
    if (amount <= 0) throw ArgumentException("Highlighted Reward Item's amount must be higher than zero.", "amount");
    VerifyNotEmpty(resourceModel.Blueprint->IconAssetPath, "IconAssetPath");
    return _diContainerAdapter.InstantiateTemplateResourceForComponent<HighlightedRewardItemView>(
        "Common/HighlightedRewardItem", parent, HighlightedRewardItemInfo{resourceModel, amount});
}

} // namespace Korvane::Client
