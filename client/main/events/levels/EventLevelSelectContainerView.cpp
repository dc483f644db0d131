#include "client/main/events/levels/EventLevelSelectContainerView.h"
#include "engine/animation/tween/Tween.h"
#include "engine/ui/Layout.h"
#include <algorithm>

namespace Korvane::Client {

EventLevelView& EventLevelSelectContainerView::CreateLevel() {
    auto& level = _container->InstantiateTemplateForComponent<EventLevelView>(_eventLevelViewTemplate->object(),
                                                                              _eventDungeonsAnchor);
    _dungeonViews.emplace_back(level);
    return level;
}

void EventLevelSelectContainerView::FitContent() {
    RebuildLayout();
    const float margin = _eventDungeonsAnchor->AnchoredPosition().x;
    _scrollRect->content->SetSize(0, _eventDungeonsAnchor->rect().size.x + 2 * margin);
    if (_initialLevel) _scrollRect->SetPositionX(ScrollPositionOf(*_initialLevel));
}

float EventLevelSelectContainerView::ScrollPositionOf(const EventLevelView& level) const {
    const auto& content = *_scrollRect->content;
    const float viewWidth = _scrollRect->object().rect().size.x, range = content.rect().size.x - viewWidth;
    if (range <= 0) return 0;
    return std::clamp((content.ToLocal(level.object().WorldPosition()).x - viewWidth / 2) / range, 0.f, 1.f);
}

void EventLevelSelectContainerView::Started() {
    FitContent();
    for (const auto& button : {_scrollIndicatorButtonLeft, _scrollIndicatorButtonRight})
        Listen(button->Clicked, [this] { AnimateScroll(); });
}

void EventLevelSelectContainerView::Updated() {
    const auto furthest = std::find_if(_dungeonViews.rbegin(), _dungeonViews.rend(),
                                       [](const auto& level) { return level->IsInteractable(); });
    if (furthest == _dungeonViews.rend()) return;
    if (!PointAt(*furthest, _targetScrollIndicator)) PointAt(_dungeonViews.front(), _headerScrollIndicator);
}

bool EventLevelSelectContainerView::PointAt(const Ref<EventLevelView>& level,
                                            const std::shared_ptr<const Sprite>& sprite) {
    auto &left = _scrollIndicatorButtonLeft->object(), &right = _scrollIndicatorButtonRight->object();
    const float x = level->object().WorldPosition().x;
    const bool isLeft = x<left.WorldPosition().x, isRight = x> right.WorldPosition().x;
    // The furthest level's check is followed by the first level's: hiding in between would cancel a press on the arrow.
    if (!isLeft && !isRight && level != _dungeonViews.front()) return false;
    left.SetActive(isLeft);
    right.SetActive(isRight);
    _scrollIndicatorImageLeft->sprite = _scrollIndicatorImageRight->sprite = sprite;
    _indicatedLevel = level;
    return isLeft || isRight;
}

void EventLevelSelectContainerView::AnimateScroll() {
    KillTweens(*this);
    Tween::Number(*this, _scrollRect->positionX(), ScrollPositionOf(*_indicatedLevel), ScrollAnimationTime,
                  [this](float x) { _scrollRect->SetPositionX(x); }, {.ease = Ease::OutQuad});
}

} // namespace Korvane::Client
