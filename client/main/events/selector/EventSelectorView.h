#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/main/events/selector/EventSelectorItemView.h"
#include "client/main/events/selector/IslandEvent.h"
#include "engine/assets/DiContainerAdapter.h"

namespace Korvane::Client {

struct EventSelectorState : UiState {
    std::string InitialEventId; // of the event, not of a run
};

/// Lists the running events and those that start within a day, and leads to the levels of the highlighted one.
class EventSelectorView : public UiBaseOf<EventSelectorState> {
public:
    static constexpr std::size_t ContentFrameActiveThreshold = 2;

    void Construct(const EventService& events, const IIslandService& islands, const IDiContainerAdapter& container);
    BOOST_DESCRIBE_CLASS(EventSelectorView, (UiBaseOf<EventSelectorState>), (), (),
                         (_goButton, _closeButton, _homeButton, _headerImage, _headerTitle, _headerDescription,
                          _timerText, _timer, _content, _noEventsText, _highlightedEvent, _contentFrame,
                          _entryTemplate))

private:
    void InitializeInternal() override;
    void Updated() override { UpdateTimer(); }
    void AddEntry(std::size_t index);
    void SetHighlightedEvent(std::size_t index);
    void UpdateTimer();
    void GoToEventScreen();

    const EventService* _eventService = nullptr;
    const IIslandService* _islandService = nullptr;
    const IDiContainerAdapter* _container = nullptr;

    Ref<Button> _goButton, _closeButton, _homeButton;
    Ref<EventBannerView> _headerImage;
    Ref<Label> _headerTitle, _headerDescription, _timerText;
    Ref<SceneObject> _timer, _content, _noEventsText, _highlightedEvent, _contentFrame;
    Template<EventSelectorItemView> _entryTemplate;

    IslandEvents _islandEvents;
    std::vector<Ref<EventSelectorItemView>> _entries; // in the order of `_islandEvents`
    std::size_t _currentEventIndex = 0;
    std::optional<std::chrono::minutes> _remainingTimeInMinutes; // as shown
};

} // namespace Korvane::Client
