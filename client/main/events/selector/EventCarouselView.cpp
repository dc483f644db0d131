#include "client/main/events/selector/EventCarouselView.h"
#include "client/combat/clocks/ITimekeeperAdapter.h"
#include "client/foundation/screens/IUiService.h"
#include "client/main/events/selector/EventSelectorView.h"
#include "engine/animation/tween/Tween.h"

namespace Korvane::Client {

void EventCarouselView::Construct(const EventService& events, const IIslandService& islands, ITimekeeperAdapter& clocks,
                                  IUiService& uiService, const IDiContainerAdapter& container) {
    _eventService = &events;
    _islandService = &islands;
    _clocks = &clocks;
    _uiService = &uiService;
    _container = &container;
}

void EventCarouselView::Init() {
    _events =
        PairWithIslands(_eventService->GetAllCurrentEventInstances(), &Model::EventInstance::End, *_islandService);
    if (_events.empty()) return object().SetActive(false);
    for (const auto& each : _events) AddEntry(each);
    RefreshTimers();

    const bool hasPages = PageCount() > 1;
    for (int i = 0; i < std::ssize(_paginatorLines); ++i)
        _paginatorLines[i]->object().SetActive(hasPages && i < PageCount());
    _scrollRect->elastic = hasPages;
    if (!hasPages) return;
    SetActivePaginator(0);
    Listen(_scrollRect->Moved, [this](vec2 position) {
        _switchCategoryTime = 0;
        SetActivePaginator(int(position.x * float(PageCount())));
    });
}

void EventCarouselView::AddEntry(const IslandEvent& islandEvent) {
    const auto& eventId = islandEvent.Instance->EventId;
    auto& entry =
        _container->InstantiateTemplateForComponent<EventSelectorItemView>(_entryTemplate->object(), _content);
    entry.Initialize(islandEvent, [this, eventId] {
        _uiService->CreateAndShow(UiId::EventSelectorScreen, EventSelectorState{.InitialEventId = eventId});
    });
    entry.SetEndsSoonActive(ContainsEvent(_eventService->GetEndingSoonEvents(), eventId));
    entry.SetDarkenedGradient(true);
    _itemViews.emplace_back(entry);
}

void EventCarouselView::Updated() {
    if (_events.empty()) return;
    const float elapsed = _clocks->GetDefaultClock().deltaTime;
    _time += elapsed;
    _switchCategoryTime += elapsed;
    if (_time >= RefreshTimeThreshold) RefreshTimers();
    if (_switchCategoryTime >= SwitchCategoryThreshold && PageCount() > 1) GoToNextPage();
}

void EventCarouselView::RefreshTimers() {
    _time = 0;
    for (int i = 0; i < PageCount(); ++i)
        _itemViews[i]->SetTimer(GetEventTimerText(_eventService->GetRemainingTime(*_events[i].Instance)));
}

void EventCarouselView::GoToNextPage() {
    _switchCategoryTime = 0;
    const float x = -_content->rect().size.x / float(PageCount()) * float(_currentItemIndex);
    Tween::To(*_content, SubField{&Transform::position, &vec3::x}, x, PagingTime, {.ease = Ease::InCubic});
    SetActivePaginator(_currentItemIndex);
    _currentItemIndex = (_currentItemIndex + 1) % PageCount();
}

void EventCarouselView::SetActivePaginator(int index) {
    const int count = std::min(PageCount(), int(_paginatorLines.size()));
    for (int i = 0; i < count; ++i)
        _paginatorLines[i]->color = i == std::min(index, count - 1) ? _lineWhenSelected : _lineWhenUnselected;
}

} // namespace Korvane::Client
