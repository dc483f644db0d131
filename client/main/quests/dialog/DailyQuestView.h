#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/main/quests/dialog/DailyQuestDialogPresenter.h"
#include "client/main/quests/dialog/QuestView.h"
#include "engine/ui/controls/ScrollView.h"

namespace Korvane::Client {

/// The dialog with the day's unclaimed quests, two to a column, and the mega quest beside them.
class DailyQuestView : public UiBase {
public:
    void Construct(std::shared_ptr<DailyQuestDialogPresenter> presenter, const QuestView::Factory& rowFactory,
                   const DailyQuestContainerView::Factory& columnFactory);
    void Terminate() override;

    /// Rebuilds the rows, and scrolls to the first that can be collected.
    void SetNonClaimedQuests(const std::vector<std::shared_ptr<const Model::DailyQuest>>& quests);
    void SetupTooltip(const DailyQuestTooltipSignal& signal);

    // The states of the mega quest. Each replaces the one before.
    void EnableDailyQuestPanel(DateTime endTime, std::int64_t completedQuests, std::int64_t questsToComplete);
    void EnableDailyMegaQuestPanel(DateTime endTime) { ShowCompletedPanel(endTime, false); }
    void EnableDailyMegaQuestCollectedPanel(DateTime endTime) { ShowCompletedPanel(endTime, true); }
    /// For game data without a mega quest: only the countdown stays.
    void DisableDailyMegaQuestPanels(DateTime endTime);

    void SetDailyMegaQuest(const std::string& name, const QuestRewards& prizes);
    void SetDailyMegaQuestButtonInteractable(bool value) { _dailyMegaQuestCollectButton->interactable = value; }
    BOOST_DESCRIBE_CLASS(DailyQuestView, (UiBase), (), (),
                         (_closeButton, _scrollView, _questsContent, _rowTemplate, _columnTemplate, _noQuests,
                          _holdHint, _dailyMegaQuest, _dailyMegaQuestTitle, _dailyMegaQuestNotCompletedPanel,
                          _dailyMegaQuestCompletedPanel, _dailyMegaQuestCollect, _dailyMegaQuestCollectButton,
                          _dailyMegaQuestCollected, _dailyMegaQuestRewardsContent, _dailyMegaQuestProgress, _timer,
                          _tooltip, _tooltipText))

private:
    void InitializeInternal() override;
    void ShowCompletedPanel(DateTime endTime, bool isCollected);
    void ShowPanel(const Ref<SceneObject>& panel, DateTime endTime);
    void ScrollToColumn(std::size_t index);

    std::shared_ptr<DailyQuestDialogPresenter> _dailyQuestPresenter;
    const QuestView::Factory* _dailyQuestFactory = nullptr;
    const DailyQuestContainerView::Factory* _dailyQuestContainerFactory = nullptr;

    Ref<Button> _closeButton, _dailyMegaQuestCollectButton;
    Ref<ScrollView> _scrollView;
    Ref<SceneObject> _questsContent, _noQuests, _holdHint;
    Template<QuestView> _rowTemplate;
    Template<DailyQuestContainerView> _columnTemplate;
    Ref<SceneObject> _dailyMegaQuest; // holds both panels, with the title and the prizes that they share
    Ref<SceneObject> _dailyMegaQuestNotCompletedPanel, _dailyMegaQuestCompletedPanel;
    Ref<SceneObject> _dailyMegaQuestCollect, _dailyMegaQuestCollected; // the two states of the completed panel
    Ref<QuestRewardsView> _dailyMegaQuestRewardsContent;
    Ref<DailyQuestProgressView> _dailyMegaQuestProgress;
    Ref<DailyQuestTimerView> _timer;
    Ref<SceneObject> _tooltip;
    Ref<Label> _dailyMegaQuestTitle, _tooltipText;

    std::vector<Ref<SceneObject>> _questContainers;
};

} // namespace Korvane::Client
