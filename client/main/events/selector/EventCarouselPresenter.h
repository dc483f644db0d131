#pragma once
#include "client/main/events/selector/EventSelectorItemView.h"

namespace Korvane::Client {
class EventCarouselView;
class ITimekeeperAdapter;
class IUiService;

/// Lists the running events in the carousel once, keeps their timers current and turns the pages. The view owns it.
class EventCarouselPresenter : public IEventSelectorItemInitialiser {
public:
    EventCarouselPresenter(const EventService& events, const IIslandService& islands, ITimekeeperAdapter& clocks,
                           IUiService& uiService)
        : _eventService(events), _islandService(islands), _clocks(clocks), _uiService(uiService) {}

    void Initialize(EventCarouselView& view);
    void InitializeListItem(EventSelectorItemView& view, const IslandEvent& islandEvent) override;
    void OnUpdateTick();
    /// Follows a swipe. `position` runs from 0 at the first page to 1 at the last.
    void SetActiveEventPaginator(float position);
    /// Goes to the nearest page. The sequence of the automatic changes stays as it is.
    void EndSwipe(float position);

private:
    static constexpr float RefreshTimeThreshold = 1, SwitchCategoryThreshold = 5; // seconds

    void EnterEventSelection(const IslandEvent& islandEvent) const;
    void RefreshTimers();
    /// Goes to the next page of the sequence, which swipes don't change.
    void UpdateCategory();
    void GoToPosition(int page);
    int PageCount() const { return int(_events.size()); }

    const EventService& _eventService;
    const IIslandService& _islandService;
    ITimekeeperAdapter& _clocks;
    IUiService& _uiService;

    Ref<EventCarouselView> _view;
    IslandEvents _events;
    std::vector<Ref<EventSelectorItemView>> _itemViews; // in the order of `_events`
    float _time = 0, _switchCategoryTime = 0;           // since the last timer refresh and page change
    int _currentItemIndex = 0;                          // where the next automatic change goes
};

} // namespace Korvane::Client
