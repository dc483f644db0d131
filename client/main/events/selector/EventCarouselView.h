#pragma once
#include "client/foundation/objects/GameObjectPoolFactory.h"
#include "client/main/events/selector/EventCarouselPresenter.h"
#include "engine/animation/tween/Tween.h"
#include "engine/ui/controls/ScrollView.h"

namespace Korvane::Client {

/// The main screen's strip of running events. It pages itself and can be swiped; a tap opens the selector.
class EventCarouselView : public Component {
public:
    void Construct(std::shared_ptr<EventCarouselPresenter> presenter,
                   const GameObjectPoolFactory<EventSelectorItemView>& poolFactory);
    /// Lists the events that run now. Without any the carousel is hidden.
    void Init();

    /// Adds an entry for each event, with a page mark as far as there are marks.
    void SetEventList(const IslandEvents& events, const EventListItemClickedDelegate& onClicked);
    /// A page beyond the marks lights the last one.
    void SetActivePaginator(int itemIndex);
    void HidePaginators();
    float GetRectWidth() const { return _content->rect().size.x; }
    /// Slides the content there.
    void SetContentPosition(float position);
    void StopScrolling() { _scrollRect->elastic = false; }
    void Hide() { object().SetActive(false); }
    BOOST_DESCRIBE_CLASS(EventCarouselView, (Component), (), (),
                         (_entryTemplate, _content, _paginatorLines, _scrollRect, _lineWhenSelected,
                          _lineWhenUnselected))

private:
    void Updated() override;

    std::shared_ptr<EventCarouselPresenter> _carouselPresenter;
    std::optional<GameObjectPoolOf<EventSelectorItemView>> _entryPool;

    Template<EventSelectorItemView> _entryTemplate;
    Ref<SceneObject> _content;
    std::vector<Ref<Image>> _paginatorLines;
    Ref<ScrollView> _scrollRect;
    Tween _slide;
    float _slideEnd = 0;
    Color _lineWhenSelected, _lineWhenUnselected;
};

} // namespace Korvane::Client
