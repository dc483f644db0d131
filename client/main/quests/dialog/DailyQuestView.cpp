/*
 * Fills the two halves of the dialog: quest rows grouped in columns, and a mega quest area with a
 * countdown. A new quest list throws the old columns away, creates the rows first and then the
 * columns that take them in. The states of the mega quest all go through ShowPanel, which shows at
 * most one panel and restarts the timer. The presenter is used from InitializeInternal on, so
 * Construct has to come first.
 */
#include "client/main/quests/dialog/DailyQuestView.h"
#include "engine/ui/Layout.h"
#include <algorithm>

namespace Korvane::Client {

static constexpr std::size_t NumQuestsPerColumn = 2;

void DailyQuestView::Construct(std::shared_ptr<DailyQuestDialogPresenter> presenter,
                               const QuestView::Factory& rowFactory,
                               const DailyQuestContainerView::Factory& columnFactory) {
    _dailyQuestPresenter = std::move(presenter);
    // Both factories are kept by address, so they have to outlive the view.
    _dailyQuestFactory = &rowFactory;
    _dailyQuestContainerFactory = &columnFactory;
}

void DailyQuestView::InitializeInternal() {
    RegisterCloseButton(*_closeButton);
    _dailyQuestPresenter->Initialize(*this);
    Listen(_dailyMegaQuestCollectButton->Clicked, [this] { _dailyQuestPresenter->ClaimDailyMegaQuest(); });
}

void DailyQuestView::Terminate() {
    if (object().destroyed()) return;
    _dailyQuestPresenter->Dispose();
    UiBase::Terminate();
}

// ---- quests

void DailyQuestView::SetNonClaimedQuests(const std::vector<std::shared_ptr<const Model::DailyQuest>>& quests) {
    for (const auto& column : std::exchange(_questContainers, {})) column->Destroy();
    std::vector<Ref<QuestView>> rows;
    for (const auto& quest : quests) rows.emplace_back(_dailyQuestFactory->Create(*_rowTemplate, object(), quest));
    // Five quests make six rows, the last one empty. Without it the last subspan would ask for two
    // rows where one is left.
    if (rows.size() % NumQuestsPerColumn != 0)
        rows.emplace_back(_dailyQuestFactory->Create(*_rowTemplate, object(), nullptr));
    for (std::size_t first = 0; first < rows.size(); first += NumQuestsPerColumn) {
        const auto pair = std::span(rows).subspan(first, NumQuestsPerColumn);
        _questContainers.emplace_back(
            _dailyQuestContainerFactory->Create(*_columnTemplate, _questsContent, pair).object());
    }
    _noQuests->SetActive(quests.empty());
    _holdHint->SetActive(!quests.empty());
    _tooltip->SetActive(false); // the row that was held is gone

    const auto completed = std::ranges::find_if(rows, [](const auto& row) { return row->IsCompleted(); });
    // Rows keep the order of the quests: a first completed row at index 3 gives 3 / 2, column 1.
    // The empty row never counts as completed.
    if (completed != rows.end()) ScrollToColumn((completed - rows.begin()) / NumQuestsPerColumn);
}

void DailyQuestView::ScrollToColumn(std::size_t index) {
    // The columns have just been replaced, so they are laid out before the scroll position is set.
    UpdateLayout(object());
    // The position runs from 0 to 1: column 1 of three gives 1 / 2 = 0.5. The maximum keeps a
    // single column from dividing by zero.
    _scrollView->SetPositionX(float(index) / float(std::max<std::size_t>(_questContainers.size() - 1, 1)));
}

void DailyQuestView::SetupTooltip(const DailyQuestTooltipSignal& signal) {
    constexpr vec2 TooltipOffset(0, 50);
    _tooltip->SetActive(!signal.TooltipText.empty());
    if (signal.TooltipText.empty()) return;
    _tooltipText->text = signal.TooltipText;
    const Rect window = object().rect();
    const vec2 size = _tooltip->rect().size, limit = (window.size - size) / 2.f;
    // Measured from the middle of the window. Half the height is added so that the tooltip's lower
    // edge, not its middle, lies 50 above the held point.
    const vec2 center = vec2(object().ToLocal(signal.Position)) - window.center() + TooltipOffset + vec2(0, size.y / 2);
    // In a window 1000 wide, a tooltip 400 wide gets a limit of 300, so a centre at 450 moves to
    // 300 and the tooltip ends at the window's edge.
    _tooltip->position = vec3(glm::clamp(center, -limit, limit), 0);
}

// ---- the mega quest

void DailyQuestView::SetDailyMegaQuest(const std::string& name, const QuestRewards& prizes) {
    _dailyMegaQuestTitle->text = name;
    _dailyMegaQuestRewardsContent->Set({prizes.PlayerExperience, prizes.SoftCurrency, prizes.Loot});
}

void DailyQuestView::EnableDailyQuestPanel(DateTime endTime, std::int64_t completedQuests,
                                           std::int64_t questsToComplete) {
    ShowPanel(_dailyMegaQuestNotCompletedPanel, endTime);
    _dailyMegaQuestProgress->Set(completedQuests, questsToComplete);
}

void DailyQuestView::ShowCompletedPanel(DateTime endTime, bool isCollected) {
    ShowPanel(_dailyMegaQuestCompletedPanel, endTime);
    _dailyMegaQuestCollect->SetActive(!isCollected);
    _dailyMegaQuestCollected->SetActive(isCollected);
}

void DailyQuestView::DisableDailyMegaQuestPanels(DateTime endTime) { ShowPanel({}, endTime); }

// An empty panel turns off the shared holder and both panels, but the timer still starts.
void DailyQuestView::ShowPanel(const Ref<SceneObject>& panel, DateTime endTime) {
    _dailyMegaQuest->SetActive(bool(panel));
    for (const auto& each : {_dailyMegaQuestNotCompletedPanel, _dailyMegaQuestCompletedPanel})
        each->SetActive(each == panel);
    _timer->Initialize(endTime);
}

} // namespace Korvane::Client
