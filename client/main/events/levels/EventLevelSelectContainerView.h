#pragma once
#include "client/main/events/levels/EventLevelView.h"
#include "engine/assets/Asset.h"
#include "engine/ui/controls/ScrollView.h"

namespace Korvane::Client {

/// The scrolling chain of levels. An arrow at its edge leads to the furthest open level, or else to the first one,
/// while that level is out of view.
class EventLevelSelectContainerView : public Component {
public:
    static constexpr float ScrollAnimationTime = 0.2f;

    void Construct(const EventLevelView::Factory& factory) { _eventLevelViewFactory = &factory; }
    /// Appends a level.
    EventLevelView& CreateLevel(const std::string& dungeonId, EventLevelView::ClickCallback onClickCallback);
    /// Call it once all levels stand: it fits rope and scroll range to them and brings the selected one into view.
    void UpdateContainer(const EventLevelView& selectedItem);
    BOOST_DESCRIBE_CLASS(EventLevelSelectContainerView, (Component), (), (),
                         (_eventDungeonsAnchor, _eventLevelViewTemplate, _scrollRect, _scrollIndicatorButtonLeft,
                          _scrollIndicatorButtonRight, _scrollIndicatorImageLeft, _scrollIndicatorImageRight,
                          _headerScrollIndicator, _targetScrollIndicator, _ropeIndicator))

private:
    void Started() override;
    void Updated() override;
    /// From the content's left edge.
    float CenterOf(const EventLevelView& level) const;
    float ScrollPositionOf(const EventLevelView& level) const;
    /// -1 left of the left arrow, 1 right of the right one, else 0.
    int SideOf(const EventLevelView& level) const;
    void ShowIndicator(int side, const std::shared_ptr<const Sprite>& sprite);
    void AnimateScroll(const Image& indicator);

    const EventLevelView::Factory* _eventLevelViewFactory = nullptr;
    Ref<SceneObject> _eventDungeonsAnchor, _ropeIndicator; // both are children of the scrolled content
    Template<EventLevelView> _eventLevelViewTemplate;
    Ref<ScrollView> _scrollRect;
    Ref<Button> _scrollIndicatorButtonLeft, _scrollIndicatorButtonRight;
    Ref<Image> _scrollIndicatorImageLeft, _scrollIndicatorImageRight;
    std::shared_ptr<const Sprite> _headerScrollIndicator, _targetScrollIndicator;
    std::vector<Ref<EventLevelView>> _dungeonViews;
    float _initialScrollPosition = 0;
    float _viewWidth = 0; // a change brings the selected level back into view
};

} // namespace Korvane::Client
