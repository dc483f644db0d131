/*
 * Declares the selector screen as a passive view: its setters change scene objects, and the
 * decisions lie with the presenter. The screen state carries the event to highlight first. Control
 * runs both ways, since the view forwards updates and the Go button to the presenter, which
 * answers through the setters. The list entries and the index of the framed one are the view's own
 * state.
 */
#pragma once
#include "client/foundation/objects/GameObjectPoolFactory.h"
#include "client/foundation/screens/UiBase.h"
#include "client/main/events/selector/EventSelectorPresenter.h"

namespace Korvane::Client {

struct EventSelectorState : UiState {
    std::string InitialEventId; // of the event, not of a run
};

/// `UiId::EventSelectorScreen`: the events in a list, and the highlighted one with the way to its levels.
class EventSelectorView : public UiBaseOf<EventSelectorState> {
public:
    // Must run before the screen is initialised or updated, as both use the presenter without a
    // test.
    void Construct(std::shared_ptr<EventSelectorPresenter> presenter,
                   const GameObjectPoolFactory<EventSelectorItemView>& poolFactory);

    // Turned on before the presenter loads the events and off once the list and the highlight are
    // set.
    void EventLoadingHandler() { _spinnerRoot->SetActive(true); }
    void EventsLoadedHandler() { _spinnerRoot->SetActive(false); }
    // Makes one entry per event, in the given order. That order gives the indices for
    // SetCurrentHighlightedFrame.
    void SetEventList(const IslandEvents& islandEvents, const EventListItemClickedDelegate& onClicked);
    /// Moves the frame to that entry.
    void SetCurrentHighlightedFrame(int index);
    void SetHighlightedTitle(const std::string& title) { _headerTitle->text = title; }
    void SetHighlightedDescription(const std::string& description) { _headerDescription->text = description; }
    void SetHeaderImage(const std::string& assetId) { _headerImage->Show(assetId, EventBannerView::MainScreenBanner); }
    /// The text is empty in a run's last minute, which hides its pill.
    void SetRemainingTime(const std::string& text);
    void SetNoEventsTextActive(bool value) { _noEventsText->SetActive(value); }
    void SetHighlightedEventActive(bool value) { _highlightedEvent->SetActive(value); }
    void SetGoButtonActive(bool value) { _goButton->object().SetActive(value); }
    // Separate from the pill: this follows whether the run is available, while SetRemainingTime
    // shows or hides the pill by its text.
    void SetTimerActive(bool value) { _timer->SetActive(value); }
    void SetContentFrameActive(bool value) { _contentFrame->SetActive(value); }
    void GoToEventScreen(const IslandEvent& islandEvent) const;
    void ShowExpiredEventPopup() const;
    BOOST_DESCRIBE_CLASS(EventSelectorView, (UiBaseOf<EventSelectorState>), (), (),
                         (_goButton, _closeButton, _homeButton, _headerImage, _headerTitle, _headerDescription,
                          _timerText, _timerPill, _timer, _content, _noEventsText, _highlightedEvent, _contentFrame,
                          _spinnerRoot, _entryTemplate))

private:
    void InitializeInternal() override;
    // Forwards every update; the presenter skips those in which the whole minutes stay the same.
    void Updated() override { _presenter->OnUpdateTick(); }

    // The presenter keeps a plain pointer back to this view, so it must not be used after the view
    // is gone.
    std::shared_ptr<EventSelectorPresenter> _presenter;
    // Optional because the pool can be made only in Construct, from the factory and the entry
    // template.
    std::optional<GameObjectPoolOf<EventSelectorItemView>> _entryPool;

    Ref<Button> _goButton, _closeButton, _homeButton;
    Ref<EventBannerView> _headerImage;
    Ref<Label> _headerTitle, _headerDescription, _timerText;
    Ref<SceneObject> _timerPill, _timer, _content, _noEventsText, _highlightedEvent, _contentFrame, _spinnerRoot;
    Template<EventSelectorItemView> _entryTemplate;

    std::vector<Ref<EventSelectorItemView>> _events;
    // Starts at a valid index as soon as there is one entry, so the first highlight needs no
    // special case.
    int _currentEventIndex = 0;
};

} // namespace Korvane::Client
