#include "client/main/events/selector/EventCarouselView.h"
#include "engine/input/Input.h"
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
    _slide.Kill();
    _slideEnd = position;
    _slide =
        Tween::To(*_content, SubField{&Transform::position, &vec3::x}, position, PagingTime, {.ease = Ease::InCubic});
}

/// A tap counts only if its banner is still there at the release. So a slide that meets a finger starts again, until
/// the finger has gone.
void EventCarouselView::Updated() {
    const auto isHere = [this](const Touch& touch) {
        const auto hit = HitTest(touch.position).object;
        return hit && hit->IsInSubtreeOf(object());
    };
    if (_slide.running() && std::ranges::any_of(Input::Get().touches, isHere)) SetContentPosition(_slideEnd);
    _carouselPresenter->OnUpdateTick();
}

} // namespace Korvane::Client
