#pragma once
#include "client/main/events/levels/EventLevelView.h"
#include "engine/assets/Asset.h"
#include "engine/assets/DiContainerAdapter.h"
#include "engine/ui/ScrollView.h"

namespace Korvane::Client {

/// The scrolling chain of levels. An arrow at its edge leads to the furthest open level, or else to the first one,
/// while that level is out of view.
class EventLevelSelectContainerView : public Component {
public:
    static constexpr float ScrollAnimationTime = 0.2f;

    void Construct(const IDiContainerAdapter& container) { _container = &container; }
    /// Appends a level.
    EventLevelView& CreateLevel();
    /// The level that is centred when the chain is first shown.
    void UpdateContainer(EventLevelView& selected) { _initialLevel = selected; }
    BOOST_DESCRIBE_CLASS(EventLevelSelectContainerView, (Component), (), (),
                         (_eventDungeonsAnchor, _eventLevelViewTemplate, _scrollRect, _scrollIndicatorButtonLeft,
                          _scrollIndicatorButtonRight, _scrollIndicatorImageLeft, _scrollIndicatorImageRight,
                          _headerScrollIndicator, _targetScrollIndicator))

private:
    void Started() override;
    void Updated() override;
    /// False if the level lies between them.
    bool PointAt(const Ref<EventLevelView>& level, const std::shared_ptr<const Sprite>& sprite);
    void FitContent();
    void AnimateScroll();
    float ScrollPositionOf(const EventLevelView& level) const;

    const IDiContainerAdapter* _container = nullptr;
    Ref<SceneObject> _eventDungeonsAnchor;
    Template<EventLevelView> _eventLevelViewTemplate;
    Ref<ScrollView> _scrollRect;
    Ref<Button> _scrollIndicatorButtonLeft, _scrollIndicatorButtonRight;
    Ref<Image> _scrollIndicatorImageLeft, _scrollIndicatorImageRight;
    std::shared_ptr<const Sprite> _headerScrollIndicator, _targetScrollIndicator;
    std::vector<Ref<EventLevelView>> _dungeonViews;
    Ref<EventLevelView> _initialLevel, _indicatedLevel;
};

} // namespace Korvane::Client
