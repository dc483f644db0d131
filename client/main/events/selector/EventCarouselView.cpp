#include "client/main/events/selector/EventCarouselView.h"
#include "engine/animation/tween/Tween.h"
#include <algorithm>

namespace Korvane::Client {

void EventCarouselView::Construct(std::shared_ptr<EventCarouselPresenter> presenter,
                                  const GameObjectPoolFactory<EventSelectorItemView>& poolFactory) {
    _carouselPresenter = std::move(presenter);
    _entryPool = poolFactory.Create(*_entryTemplate);
}

void EventCarouselView::Init() {
    _carouselPresenter->Initialize(*this);
    Listen(_scrollRect->Moved, [this](vec2 position) { _carouselPresenter->SetActiveEventPaginator(position.x); });
    Listen(_scrollRect->Released, [this](vec2 position) { _carouselPresenter->EndSwipe(position.x); });
}

void EventCarouselView::SetEventList(const IslandEvents& events, const EventListItemClickedDelegate& onClicked) {
    HidePaginators();
    for (int i = 0; i < std::ssize(events); ++i) {
        if (i < std::ssize(_paginatorLines)) _paginatorLines[i]->object().SetActive(true);
        _entryPool->GetItem(_content).Initialize(events[i], *_carouselPresenter, onClicked, i);
    }
}

void EventCarouselView::SetActivePaginator(int itemIndex) {
    for (const auto& mark : _paginatorLines) mark->color = _lineWhenUnselected;
    const auto shown = std::ranges::count_if(_paginatorLines, [](auto& mark) { return mark->object().active(); });
    if (const int index = std::min(itemIndex, int(shown) - 1); index >= 0)
        _paginatorLines[index]->color = _lineWhenSelected;
}

void EventCarouselView::HidePaginators() {
    for (const auto& mark : _paginatorLines) mark->object().SetActive(false);
}

void EventCarouselView::SetContentPosition(float position) {
    constexpr float PagingTime = 0.2f;
    Tween::To(*_content, SubField{&Transform::position, &vec3::x}, position, PagingTime, {.ease = Ease::InCubic});
}

} // namespace Korvane::Client
