/*
 * Lets a banner entry leave its content to whoever owns the list. The list calls Initialize, which
 * registers the click and then hands the entry to the initialiser; that calls back into the
 * setters for title, image and badges. The setters pass values straight on to the scene objects,
 * so a later call replaces what an earlier one showed.
 */
#pragma once
#include "client/main/events/EventBannerView.h"
#include "client/main/events/selector/IslandEvent.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
class EventSelectorItemView;

using EventListItemClickedDelegate = std::function<void(const IslandEvent& islandEvent, int index)>;

/// Fills an entry: the carousel and the selector show different badges.
struct IEventSelectorItemInitialiser {
    virtual ~IEventSelectorItemInitialiser() = default;
    // Runs inside EventSelectorItemView::Initialize, after the click listener is registered.
    virtual void InitializeListItem(EventSelectorItemView& view, const IslandEvent& islandEvent) = 0;
};

/// An event's banner as an entry of the carousel or the selector.
class EventSelectorItemView : public Component {
public:
    void Initialize(const IslandEvent& islandEvent, IEventSelectorItemInitialiser& initialiser,
                    EventListItemClickedDelegate onClicked, int index);
    void SetTitle(const std::string& title) { _title->text = title; }
    void SetImage(const std::string& assetsId) { _image->Show(assetsId, EventBannerView::MainScreenBanner); }
    void SetEndsSoonActive(bool value) { _endsSoon->SetActive(value); }
    // Independent of the badge for ending soon: neither setter turns the other's off, so the
    // caller decides both.
    void SetComingSoonActive(bool value) { _comingSoon->SetActive(value); }
    void SetSelectedFrameActive(bool value) { _selectedFrame->SetActive(value); }
    void SetDarkenedGradient(bool value) { _darkenedGradient->SetActive(value); }
    /// An empty text hides the timer.
    void SetTimer(const std::string& timerText);
    // Boost.Describe takes public, protected and private members in separate lists. A renamed
    // field has to be renamed here as well.
    BOOST_DESCRIBE_CLASS(EventSelectorItemView, (Component), (), (),
                         (_title, _image, _endsSoon, _comingSoon, _button, _selectedFrame, _darkenedGradient, _timer,
                          _timerText))

private:
    Ref<Label> _title, _timerText;
    Ref<EventBannerView> _image;
    Ref<Button> _button;
    Ref<SceneObject> _endsSoon, _comingSoon, _selectedFrame, _darkenedGradient, _timer;
};

} // namespace Korvane::Client
