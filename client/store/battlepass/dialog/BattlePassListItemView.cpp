#include "client/store/battlepass/dialog/BattlePassListItemView.h"
#include "engine/assets/DiContainerAdapter.h"

namespace Korvane::Client {

void BattlePassListItemView::SetUp(const BattlePassListItemData& data) {
    SetReward(*_freeRewardAnchor, data.Free);
    SetReward(*_premiumRewardAnchor, data.Premium);
    _tierText->text = std::to_string(data.Index + 1);

    _progressionBackgroundLeft->SetActive(data.Index > 0);
    _progressionBackgroundRight->SetActive(!data.IsLast);
    _progressionFillLeft->SetActive(data.IsCompleted && data.Index > 0);
    _progressionFillMiddle->SetActive(data.IsCompleted);
    _progressionFillRight->SetActive(data.IsNextCompleted);
    _progressionFillMiddle->scale = vec3(data.IsNextCompleted ? _middleFillShrinkFactor : 1);

    _starMeter->SetActive(!data.IsCompleted && data.IsPreviousCompleted);
    _starMeterText->text = data.ProgressText();
    _starMeterSlider->Set(data.Progress());
}

void BattlePassListItemView::SetReward(SceneObject& anchor, const BattlePassRewardData& data) const {
    auto item = anchor.GetInChildren<BattlePassRewardItemView>(true);
    if (!item)
        item = _diContainerAdapter->InstantiateTemplateResourceForComponent<BattlePassRewardItemView>(
            BattlePassRewardItemView::ResourcePath, anchor);
    item->SetUp(data);
}

} // namespace Korvane::Client
