#pragma once
#include "client/foundation/objects/ViewFactory.h"
#include "client/main/quests/DailyQuestIndicators.h"
#include "client/main/quests/dialog/QuestPresenter.h"
#include "client/main/quests/dialog/QuestRewards.h"
#include "common/lists/OrderedMap.h"
#include "engine/input/Pointer.h"
#include "engine/ui/controls/Button.h"
#include <span>

namespace Korvane::Client {

/// One quest with its progress, rewards and collect button. Holding it for a second asks for its tooltip.
class QuestView : public PointerHandler {
public:
    using Factory = ViewFactoryOf<QuestView>;

    void Construct(std::shared_ptr<QuestPresenter> presenter, ISignalBusAdapter& signalBus);
    /// Without a quest the row only fills its column.
    void Initialize(std::shared_ptr<const Model::DailyQuest> quest);

    void SetTitle(const std::string& title) { _title->text = title; }
    /// A quest that the template doesn't list keeps the template's picture.
    void SetPicture(const std::string& questId);
    void SetDescription(const std::string& description) { _description = description; }
    void SetRewards(const QuestRewards& rewards);
    void SetNotCompletedQuest(std::int64_t currentStatus, std::int64_t goalToComplete);
    void SetCompletedQuest() { ShowCompleted(true); }
    bool IsCompleted() const { return _completedQuest->active(); }
    void SetCollectButtonInteractable(bool value) { _completedQuestButton->interactable = value; }
    /// Leaves the row empty.
    void DisableQuest();

    bool Handles(PointerEventType type) const override {
        return type == PointerEventType::Down || type == PointerEventType::Up;
    }
    void OnPointer(PointerEventType type, const PointerEvent& event) override;
    BOOST_DESCRIBE_CLASS(QuestView, (PointerHandler), (), (),
                         (_note, _title, _picture, _pictures, _progress, _rewardsContent, _notCompletedQuest,
                          _completedQuest, _completedQuestButton))

private:
    void ShowCompleted(bool isCompleted);
    Routine ShowTooltipAfterHold(vec3 position);

    std::shared_ptr<QuestPresenter> _presenter;
    ISignalBusAdapter* _signalBus = nullptr;
    Ref<SceneObject> _note; // holds all that a quest shows
    Ref<Label> _title;
    Ref<Image> _picture;
    OrderedMap<std::string, std::shared_ptr<const Sprite>> _pictures; // by quest id
    Ref<DailyQuestProgressView> _progress;
    Ref<QuestRewardsView> _rewardsContent;
    Ref<SceneObject> _notCompletedQuest, _completedQuest;
    Ref<Button> _completedQuestButton;

    std::string _description;
    RoutineHandle _hold;
};

/// A column of the quest dialog.
class DailyQuestContainerView : public Component {
public:
    using Factory = ViewFactoryOf<DailyQuestContainerView>;

    /// Takes the rows in.
    void Initialize(std::span<const Ref<QuestView>> rows);
    BOOST_DESCRIBE_CLASS(DailyQuestContainerView, (Component), (), (), (_content, _rowAngles))

private:
    Ref<SceneObject> _content;
    std::vector<float> _rowAngles; // in degrees, from the top
};

} // namespace Korvane::Client
