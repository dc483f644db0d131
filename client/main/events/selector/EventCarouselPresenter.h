#pragma once
#include "client/main/events/selector/EventSelectorItemView.h"

namespace Korvane::Client {
class EventCarouselView;
class ITimekeeperAdapter;
class IUiService;

/// Lists the running events in the carousel, also those that begin meanwhile, keeps their timers current and turns the
/// pages. The view owns it.
class EventCarouselPresenter : public IEventSelectorItemInitialiser,
                               public std::enable_shared_from_this<EventCarouselPresenter> {
public:
    EventCarouselPresenter(EventService& events, const IIslandService& islands, ITimekeeperAdapter& clocks,
                           const IDateTimeService& dateTimeService, IUiService& uiService)
        : _eventService(events), _islandService(islands), _clocks(clocks), _dateTimeService(dateTimeService),
          _uiService(uiService) {}

    void Initialize(EventCarouselView& view);
    void InitializeListItem(EventSelectorItemView& view, const IslandEvent& islandEvent) override;
    void OnUpdateTick();
    /// Follows a swipe. `position` runs from 0 at the first page to 1 at the last.
    void SetActiveEventPaginator(float position);
    /// Goes to the nearest page.
    void EndSwipe(float position);

private:
    static constexpr float RefreshTimeThreshold = 1, SwitchCategoryThreshold = 5; // seconds
    static constexpr TimeSpan RetryDelay = std::chrono::seconds(30);

    void ShowEvents();
    /// Does nothing while a request runs, or for a while after one has failed.
    Task<> LoadEventsOfNewDay();
    void EnterEventSelection(const IslandEvent& islandEvent) const;
    void RefreshTimers();
    void GoToPosition(int page);
    int PageCount() const { return int(_events.size()); }

    EventService& _eventService;
    const IIslandService& _islandService;
    ITimekeeperAdapter& _clocks;
    const IDateTimeService& _dateTimeService;
    IUiService& _uiService;

    Ref<EventCarouselView> _view;
    EventInstances _runs; // as they were listed
    IslandEvents _events;
    std::vector<Ref<EventSelectorItemView>> _itemViews; // in the order of `_events`
    float _time = 0, _switchCategoryTime = 0;           // since the last timer refresh and page change
    int _currentItemIndex = 0;                          // where the next automatic change goes
    bool _isLoading = false;
};

} // namespace Korvane::Client
