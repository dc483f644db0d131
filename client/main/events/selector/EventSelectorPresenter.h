#pragma once
#include "client/main/events/selector/EventSelectorItemView.h"

namespace Korvane::Client {
class EventSelectorView;
struct EventSelectorState;

/// Lists the running events and those that start within a day, and follows the highlighted one's time. The view owns
/// it.
class EventSelectorPresenter : public IEventSelectorItemInitialiser {
public:
    EventSelectorPresenter(const IIslandService& islands, const EventService& events)
        : _islandService(islands), _eventService(events) {}

    void Initialize(EventSelectorView& view, const EventSelectorState& state);
    void InitializeListItem(EventSelectorItemView& view, const IslandEvent& islandEvent) override;
    void OnUpdateTick();
    /// Opens the highlighted run's levels, unless it has ended.
    void GoToEventScreen() const;

private:
    static constexpr std::size_t ContentFrameActiveThreshold = 2;

    void LoadEvents();
    void SetUpView(const std::string& initialEventId);
    void SetHighlightedEvent(const IslandEvent& islandEvent, int index);
    /// Sets the timer's text whenever the whole minutes change.
    void UpdateTimer();

    const IIslandService& _islandService;
    const EventService& _eventService;

    EventSelectorView* _view = nullptr;
    IslandEvents _islandEvents;
    std::optional<IslandEvent> _highlightedIslandEvent;
    std::optional<std::chrono::minutes> _remainingTimeInMinutes; // as shown
};

} // namespace Korvane::Client
