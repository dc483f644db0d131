/*
 * Draws the dialog from the data its presenter passes in. Opening it initializes the presenter,
 * which calls back at once to fill the rows and the panel; closing it disposes the presenter
 * before the base class finishes. Rows are rebuilt from scratch on each fill, while the mega panel
 * is only switched and updated.
 */
#include "client/main/quests/DailyQuestView.h"

namespace Korvane::Client {

void DailyQuestView::Construct(std::shared_ptr<DailyQuestDialogPresenter> presenter,
                               const IDiContainerAdapter& container) {
    _presenter = std::move(presenter);
    _container = &container;
}

void DailyQuestView::InitializeInternal() {
    RegisterCloseButton(*_closeButton);
    _presenter->Initialize(*this);
}

void DailyQuestView::Terminate() {
    // An object already destroyed is left alone, so the presenter isn't disposed through it.
    if (object().destroyed()) return;
    _presenter->Dispose();
    UiBase::Terminate();
}

void DailyQuestView::SetNonClaimedQuests(const std::vector<QuestViewData>& quests) {
    constexpr std::size_t NumQuestsPerColumn = 2;
    // The list is emptied by the exchange before the old columns are destroyed, so it never holds
    // a column from the previous fill.
    for (const auto& column : std::exchange(_questContainers, {})) column->Destroy();
    for (std::size_t index = 0; index < quests.size(); ++index) {
        // A new column starts at indexes 0, 2, 4 and so on: five quests give three columns, the
        // last with one row.
        if (index % NumQuestsPerColumn == 0)
            _questContainers.emplace_back(Copy(*_columnTemplate, _questsContent))->SetActive(true);
        _container->InstantiateTemplateResourceForComponent<QuestView>(QuestView::ResourcePath, _questContainers.back())
            .Set(quests[index]);
    }
    _noQuests->SetActive(quests.empty());
    _tooltip->SetActive(false); // the row that was held is gone
}

void DailyQuestView::ShowDailyMegaQuest(const QuestViewData& quest, bool isCollected) {
    _dailyMegaQuest->object().SetActive(true);
    _dailyMegaQuest->Set(quest);
    _dailyMegaQuestProgress->SetActive(!isCollected);
    _dailyMegaQuestCollected->SetActive(isCollected);
}

void DailyQuestView::SetupTooltip(const DailyQuestTooltipSignal& signal) {
    constexpr vec2 TooltipOffset(0, 50);
    _tooltip->SetActive(!signal.TooltipText.empty());
    if (signal.TooltipText.empty()) return;
    _tooltipText->text = signal.TooltipText;
    const Rect window = object().rect();
    const vec2 size = _tooltip->rect().size, limit = (window.size - size) / 2.f;
    // The centre is measured from the middle of the window. Half the tooltip's height is added to
    // the offset, so its near edge, not its middle, stays 50 units from the held point.
    const vec2 center = vec2(object().ToLocal(signal.Position)) - window.center() + TooltipOffset + vec2(0, size.y / 2);
    // The limit keeps the whole tooltip inside the window: with a window 800 wide and a tooltip
    // 200 wide it is 300, so a centre at 350 moves to 300.
    _tooltip->position = vec3(glm::clamp(center, -limit, limit), 0);
}

} // namespace Korvane::Client
