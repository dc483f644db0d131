#pragma once
#include "client/main/events/selector/EventSelectorItemView.h"
#include "client/main/events/selector/IslandEvent.h"
#include "engine/assets/DiContainerAdapter.h"
#include "engine/ui/ScrollView.h"

namespace Korvane::Client {
class ITimekeeperAdapter;
class IUiService;

/// The main screen's strip of running events. It pages itself and can be swiped; a tap opens the selector.
class EventCarouselView : public Component {
public:
    static constexpr float RefreshTimeThreshold = 1, SwitchCategoryThreshold = 5, PagingTime = 0.2f; // seconds

    void Construct(const EventService& events, const IIslandService& islands, ITimekeeperAdapter& clocks,
                   IUiService& uiService, const IDiContainerAdapter& container);
    /// Lists the events that run now. Without any the carousel is hidden.
    void Init();
    BOOST_DESCRIBE_CLASS(EventCarouselView, (Component), (), (),
                         (_entryTemplate, _content, _paginatorLines, _scrollRect, _lineWhenSelected,
                          _lineWhenUnselected))

private:
    void Updated() override;
    void AddEntry(const IslandEvent& islandEvent);
    void RefreshTimers();
    void GoToNextPage();
    void SetActivePaginator(int index);
    int PageCount() const { return int(_events.size()); }

    const EventService* _eventService = nullptr;
    const IIslandService* _islandService = nullptr;
    ITimekeeperAdapter* _clocks = nullptr;
    IUiService* _uiService = nullptr;
    const IDiContainerAdapter* _container = nullptr;

    Template<EventSelectorItemView> _entryTemplate;
    Ref<SceneObject> _content;
    std::vector<Ref<Image>> _paginatorLines;
    Ref<ScrollView> _scrollRect;
    Color _lineWhenSelected, _lineWhenUnselected;

    IslandEvents _events;
    std::vector<Ref<EventSelectorItemView>> _itemViews; // in the order of `_events`
    float _time = 0, _switchCategoryTime = 0;           // since the last timer refresh and page change
    int _currentItemIndex = 0;                          // where the next automatic change goes
};

} // namespace Korvane::Client
