/*
 * Declares the dialog's view, which makes no decisions about quests itself. Its presenter pushes
 * in rows, panel state, end time and tooltips, and the view maps them to scene objects. The
 * presenter and the container must be supplied through construction before the dialog initializes,
 * because both are used without a null test.
 */
#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/main/quests/DailyQuestDialogPresenter.h"
#include "engine/assets/DiContainerAdapter.h"

namespace Korvane::Client {

/// The dialog with the day's unclaimed quests, two to a column, and the mega quest beside them.
class DailyQuestView : public UiBase {
public:
    void Construct(std::shared_ptr<DailyQuestDialogPresenter> presenter, const IDiContainerAdapter& container);
    void Terminate() override;

    void InitTimer(DateTime endTime) { _timer->Initialize(endTime); }
    void SetNonClaimedQuests(const std::vector<QuestViewData>& quests);
    void ShowDailyMegaQuest(const QuestViewData& quest, bool isCollected);
    void HideDailyMegaQuest() { _dailyMegaQuest->object().SetActive(false); }
    void SetupTooltip(const DailyQuestTooltipSignal& signal);
    BOOST_DESCRIBE_CLASS(DailyQuestView, (UiBase), (), (),
                         (_closeButton, _timer, _questsContent, _columnTemplate, _noQuests, _dailyMegaQuest,
                          _dailyMegaQuestProgress, _dailyMegaQuestCollected, _tooltip, _tooltipText))

private:
    void InitializeInternal() override;

    std::shared_ptr<DailyQuestDialogPresenter> _presenter;
    // Not owned. Rows are instantiated through it from their resource path.
    const IDiContainerAdapter* _container = nullptr;
    Ref<Button> _closeButton;
    Ref<DailyQuestTimerView> _timer;
    Ref<QuestView> _dailyMegaQuest;
    // The column template is copied for each column, and the copies are placed under the quests'
    // content object.
    Ref<SceneObject> _questsContent, _columnTemplate, _noQuests, _dailyMegaQuestProgress, _dailyMegaQuestCollected,
        _tooltip;
    Ref<Label> _tooltipText;
    // The columns of the current fill, kept so that the next fill can destroy them.
    std::vector<Ref<SceneObject>> _questContainers;
};

} // namespace Korvane::Client
