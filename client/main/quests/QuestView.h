/*
 * Declares a quest row and the data it is filled with. The dialog creates a row, injects its
 * services and sets its data; from then on input drives it, with clicks going to the claim service
 * and holds to the signal bus. The row knows nothing of the dialog that listens.
 */
#pragma once
#include "client/main/quests/DailyQuestIndicators.h"
#include "client/main/quests/DailyQuestClaimService.h"
#include "engine/input/Pointer.h"
#include "engine/ui/Button.h"

namespace Korvane::Client {

/// What the dialog shows of one quest.
struct QuestViewData {
    std::shared_ptr<const Model::DailyQuest> Quest;
    // Steps done so far, shown against the quest's number of times to complete.
    std::int64_t Progress = 0;
    // Chooses between the completed and the not completed part of the row.
    bool IsClaimable = false;
    std::vector<Model::ResourceQuantity> Rewards;
};

/// One quest with its progress, rewards and collect button. Holding it for a second asks for its tooltip.
class QuestView : public PointerHandler {
public:
    static constexpr const char* ResourcePath = "UI/Quests/Quest";

    void Construct(DailyQuestClaimService& claims, ISignalBusAdapter& signalBus) {
        _claims = &claims, _signalBus = &signalBus;
    }
    void Set(const QuestViewData& data);

    // Other pointer events are refused; if they reached the handler, they would cancel a hold in
    // progress.
    bool Handles(PointerEventType type) const override {
        return type == PointerEventType::Down || type == PointerEventType::Up;
    }
    void OnPointer(PointerEventType type, const PointerEvent& event) override;
    BOOST_DESCRIBE_CLASS(QuestView, (PointerHandler), (), (),
                         (_title, _progress, _rewardsContent, _rewardTemplate, _notCompletedQuest, _completedQuest,
                          _completedQuestButton))

private:
    void Created() override;
    // Ends a pending hold, so that the wait doesn't go on for a row that is gone.
    void Destroyed() override { _hold.Cancel(); }
    Task<> ClaimRewards();
    Task<> ShowTooltipAfterHold(vec3 position);

    DailyQuestClaimService* _claims = nullptr;
    ISignalBusAdapter* _signalBus = nullptr;
    Ref<Label> _title;
    Ref<DailyQuestProgressView> _progress;
    Ref<SceneObject> _rewardsContent, _rewardTemplate, _notCompletedQuest, _completedQuest;
    Ref<Button> _completedQuestButton;

    // Null until data is set. Shared ownership keeps the quest valid even if the service replaces
    // its list in a reload.
    std::shared_ptr<const Model::DailyQuest> _quest;
    std::vector<Ref<SceneObject>> _rewards;
    // Belongs to the latest press or release and is replaced on each.
    CancelSource _hold;
};

} // namespace Korvane::Client
