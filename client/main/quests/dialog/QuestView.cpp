/*
 * Shows a quest in a row, and turns a long press on it into a tooltip signal. The presenter fills
 * the row through the setters during Initialize, and the collect button leads back to the
 * presenter. A column then takes finished rows in and tilts them.
 */
#include "client/main/quests/dialog/QuestView.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"

namespace Korvane::Client {

void QuestView::Construct(std::shared_ptr<QuestPresenter> presenter, ISignalBusAdapter& signalBus) {
    _presenter = std::move(presenter);
    _signalBus = &signalBus;
}

void QuestView::Initialize(std::shared_ptr<const Model::DailyQuest> quest) {
    // Has to come before the presenter, which may switch the row to completed. It also makes
    // IsCompleted false for an empty row.
    ShowCompleted(false);
    if (!quest) return DisableQuest();
    _presenter->Initialize(*this, std::move(quest));
    Listen(_completedQuestButton->Clicked, [this] { _presenter->ClaimReward(); });
}

void QuestView::SetPicture(const std::string& questId) {
    if (const auto* picture = _pictures.Get(questId)) _picture->sprite = *picture;
}

void QuestView::SetRewards(const QuestRewards& rewards) {
    _rewardsContent->Set({rewards.Loot, rewards.SoftCurrency, rewards.PlayerExperience});
}

void QuestView::SetNotCompletedQuest(std::int64_t currentStatus, std::int64_t goalToComplete) {
    _progress->Set(currentStatus, goalToComplete);
}

void QuestView::ShowCompleted(bool isCompleted) {
    _completedQuest->SetActive(isCompleted);
    _notCompletedQuest->SetActive(!isCompleted);
}

// Hides the contents but leaves the row object active, so it keeps its place in the column.
void QuestView::DisableQuest() { _note->SetActive(false); }

void QuestView::OnPointer(PointerEventType type, const PointerEvent& event) {
    // A press or release ends the hold before it, so a tap shorter than a second shows no tooltip.
    _hold.Stop();
    // A signal without text makes DailyQuestView::SetupTooltip hide the tooltip.
    if (type == PointerEventType::Up) return _signalBus->Fire(DailyQuestTooltipSignal());
    _hold =
        Start(ShowTooltipAfterHold(object().ToWorld(vec3(ScreenToLocal(event.position, object(), event.camera), 0))));
}

Routine QuestView::ShowTooltipAfterHold(vec3 position) {
    constexpr double TimeToHoldClickBeforeShowTooltip = 1;
    // The due time is computed once, when the wait is set up; pressed at 12.5, the tooltip is due
    // at 13.5.
    co_await Until{[due = Input::Get().time + TimeToHoldClickBeforeShowTooltip] { return Input::Get().time >= due; }};
    _signalBus->Fire(DailyQuestTooltipSignal{_description, position});
}

void DailyQuestContainerView::Initialize(std::span<const Ref<QuestView>> rows) {
    for (std::size_t i = 0; i < rows.size(); ++i) {
        rows[i]->object().SetParent(_content);
        // The template has to list an angle for each row of a column, since at() throws beyond the
        // end.
        rows[i]->object().angles.z = _rowAngles.at(i);
    }
}

} // namespace Korvane::Client
