/*
 * Shows one quest, starts its claim on a click and asks for its tooltip on a long press. The row
 * doesn't refresh itself after a claim: the claim service's signal makes the dialog reload and
 * build new rows.
 */
#include "client/main/quests/QuestView.h"
#include "client/widgets/resources/RewardView.h"
#include "common/errors/Finally.h"
#include "common/tasks/Waits.h"
#include "engine/ui/Canvas.h"

namespace Korvane::Client {

void QuestView::Created() {
    Listen(_completedQuestButton->Clicked, [this] { ClaimRewards(); });
}

void QuestView::Set(const QuestViewData& data) {
    _quest = data.Quest;
    _title->text = _quest->Name;
    _progress->Set(data.Progress, _quest->TimesToComplete);
    _completedQuest->SetActive(data.IsClaimable);
    _notCompletedQuest->SetActive(!data.IsClaimable);

    // Setting a row again replaces its icons instead of adding to them.
    for (const auto& icon : std::exchange(_rewards, {})) icon->Destroy();
    for (const auto& reward : data.Rewards) {
        auto& icon = Copy(*_rewardTemplate, _rewardsContent);
        icon.SetActive(true);
        icon.Get<RewardView>()->Set(reward);
        _rewards.emplace_back(icon);
    }
}

Task<> QuestView::ClaimRewards() {
    _completedQuestButton->interactable = false;
    // This runs however the claim ends, also by an exception. The button is tested because the row
    // may have been destroyed during the claim.
    const Finally done([this] {
        if (_completedQuestButton) _completedQuestButton->interactable = true;
    });
    co_await _claims->ClaimAsync(_quest->Id);
}

void QuestView::OnPointer(PointerEventType type, const PointerEvent& event) {
    // Both press and release end the previous hold and install a new source, so a release within
    // the second stops the pending tooltip.
    std::exchange(_hold, CancelSource()).Cancel();
    // The press position is converted now, so the tooltip appears where the hold began. A release
    // sends an empty signal, which hides the tooltip.
    if (type == PointerEventType::Down)
        ShowTooltipAfterHold(object().ToWorld(vec3(ScreenToLocal(event.position, object(), event.camera), 0)));
    else
        _signalBus->Fire(DailyQuestTooltipSignal());
}

Task<> QuestView::ShowTooltipAfterHold(vec3 position) {
    constexpr std::chrono::seconds TimeToHoldClickBeforeShowTooltip(1);
    co_await Delay(TimeToHoldClickBeforeShowTooltip, _hold.token());
    if (_quest) _signalBus->Fire(DailyQuestTooltipSignal{_quest->Description, position});
}

} // namespace Korvane::Client
