#include "client/main/events/selector/EventSelectorItemView.h"
#include "client/main/events/selector/IslandEvent.h"

namespace Korvane::Client {

void EventSelectorItemView::Initialize(const IslandEvent& islandEvent, std::function<void()> onClicked) {
    _title->text = islandEvent.Island->Name;
    _image->Show(islandEvent.Island->AssetsId, EventBannerView::MainScreenBanner);
    Listen(_button->Clicked, std::move(onClicked));
}

void EventSelectorItemView::SetTimer(const std::string& timerText) {
    _timer->SetActive(!timerText.empty());
    _timerText->text = timerText;
}

} // namespace Korvane::Client
