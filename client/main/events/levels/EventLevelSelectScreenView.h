#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/main/events/levels/EventLevelSelectContainerView.h"
#include "client/main/events/levels/EventLevelSelectHeaderView.h"
#include "client/main/events/levels/EventLevelSelectRequirementContainerView.h"
#include "client/main/events/levels/EventLevelSelectState.h"
#include "client/map/LandscapeView.h"

namespace Korvane::Client {
class EventLevelSelectScreenPresenter;

/// `UiId::EventLevelSelectionScreen`: the levels of one run of an event.
class EventLevelSelectScreenView : public UiBaseOf<EventLevelSelectState> {
public:
    static constexpr const char *BattleText = "BATTLE", *CompletedText = "COMPLETED";

    void Construct(std::shared_ptr<EventLevelSelectScreenPresenter> presenter) { _presenter = std::move(presenter); }
    EventLevelSelectHeaderView& Header() const { return *_headerView; }
    EventLevelSelectContainerView& Levels() const { return *_containerView; }
    EventLevelSelectRequirementContainerView& Requirements() const { return *_requirementContainerView; }
    void SetLevelName(const std::string& name) { _levelNameText->text = name; }
    void SetBattleButtonStatus(bool enable, bool reachedCap);
    void SetRemainingTimeText(TimeSpan remainingTime);
    BOOST_DESCRIBE_CLASS(EventLevelSelectScreenView, (UiBaseOf<EventLevelSelectState>), (), (),
                         (_homeButton, _closeButton, _battleButton, _battleButtonText, _remainingTimeObject,
                          _remainingTimeText, _levelNameText, _landscape, _headerView, _containerView,
                          _requirementContainerView))

private:
    void InitializeInternal() override;

    Ref<Button> _homeButton, _closeButton, _battleButton;
    Ref<Label> _battleButtonText, _remainingTimeText, _levelNameText;
    Ref<SceneObject> _remainingTimeObject;
    Ref<LandscapeView> _landscape;
    Ref<EventLevelSelectHeaderView> _headerView;
    Ref<EventLevelSelectContainerView> _containerView;
    Ref<EventLevelSelectRequirementContainerView> _requirementContainerView;
    std::shared_ptr<EventLevelSelectScreenPresenter> _presenter;
};

} // namespace Korvane::Client
