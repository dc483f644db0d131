/*
 * Lays out a row of levels in a scroll view and shows an arrow towards a level that is out of
 * view. CreateLevel is called for each level first, then UpdateContainer, which measures the row
 * and scrolls to the selected level. After that Updated keeps choosing the arrow, and a tap on it
 * starts a tween in AnimateScroll.
 */
#include "client/main/events/levels/EventLevelSelectContainerView.h"
#include "engine/animation/tween/Tween.h"
#include "engine/ui/Layout.h"
#include <algorithm>

namespace Korvane::Client {

EventLevelView& EventLevelSelectContainerView::CreateLevel(const std::string& dungeonId,
                                                           EventLevelView::ClickCallback onClickCallback) {
    // The returned reference stays valid as the list grows, since the vector moves only its Refs
    // and not the views.
    return *_dungeonViews.emplace_back(_eventLevelViewFactory->Create(*_eventLevelViewTemplate, _eventDungeonsAnchor,
                                                                      dungeonId, std::move(onClickCallback)));
}

void EventLevelSelectContainerView::UpdateContainer(const EventLevelView& selectedItem) {
    auto& content = *_scrollRect->content;
    // The layout has to run first, as the positions read below depend on it. At least one level
    // must exist for front() and back().
    UpdateLayout(content);
    _ropeIndicator->position.x = CenterOf(*_dungeonViews.front());
    _ropeIndicator->SetSize(0, CenterOf(*_dungeonViews.back()) - CenterOf(*_dungeonViews.front()));
    content.SetSize(0, _eventDungeonsAnchor->AnchoredPosition().x + _eventDungeonsAnchor->rect().size.x);
    // Needs the content width set just above, because it divides by it.
    _initialScrollPosition = ScrollPositionOf(selectedItem);
    _scrollRect->SetPositionX(_initialScrollPosition);
}

float EventLevelSelectContainerView::CenterOf(const EventLevelView& level) const {
    return _eventDungeonsAnchor->AnchoredPosition().x + level.object().LocalPosition().x;
}

float EventLevelSelectContainerView::ScrollPositionOf(const EventLevelView& level) const {
    // With the anchor at 50, a level at 475 and content 1050 wide, this gives 525 / 1050 = 0.5.
    return CenterOf(level) / _scrollRect->content->rect().size.x;
}

void EventLevelSelectContainerView::Started() {
    Listen(_scrollIndicatorButtonLeft->Clicked, [this] { AnimateScroll(*_scrollIndicatorImageLeft); });
    Listen(_scrollIndicatorButtonRight->Clicked, [this] { AnimateScroll(*_scrollIndicatorImageRight); });
}

void EventLevelSelectContainerView::Updated() {
    // The exchange stores the new width and returns the old one. _viewWidth starts at 0, so the
    // first update with a real width scrolls too.
    if (const float width = _scrollRect->object().rect().size.x; std::exchange(_viewWidth, width) != width)
        for (const auto& level : _dungeonViews)
            if (level->IsSelected()) _scrollRect->SetPositionX(ScrollPositionOf(*level));
    const auto furthest = std::find_if(_dungeonViews.rbegin(), _dungeonViews.rend(),
                                       [](const auto& level) { return level->IsInteractable(); });
    // Without an open level the arrows stay as they were. This also covers an empty list, for
    // which front() below would be invalid.
    if (furthest == _dungeonViews.rend()) return;
    if (const int side = SideOf(**furthest))
        ShowIndicator(side, _targetScrollIndicator);
    else
        ShowIndicator(SideOf(*_dungeonViews.front()), _headerScrollIndicator);
}

int EventLevelSelectContainerView::SideOf(const EventLevelView& level) const {
    const float x = level.object().WorldPosition().x;
    if (x < _scrollIndicatorButtonLeft->object().WorldPosition().x) return -1;
    return x > _scrollIndicatorButtonRight->object().WorldPosition().x ? 1 : 0;
}

void EventLevelSelectContainerView::ShowIndicator(int side, const std::shared_ptr<const Sprite>& sprite) {
    _scrollIndicatorButtonLeft->object().SetActive(side < 0);
    _scrollIndicatorButtonRight->object().SetActive(side > 0);
    // AnimateScroll tells its two destinations apart by this sprite.
    _scrollIndicatorImageLeft->sprite = _scrollIndicatorImageRight->sprite = sprite;
}

void EventLevelSelectContainerView::AnimateScroll(const Image& indicator) {
    // _initialScrollPosition belongs to the level selected in the last UpdateContainer; 0 is the
    // start of the row.
    const float target = indicator.sprite == _targetScrollIndicator ? _initialScrollPosition : 0;
    // A running scroll is stopped first, or two tweens would both set the position.
    KillTweens(*this);
    Tween::Number(*this, _scrollRect->positionX(), target, ScrollAnimationTime,
                  [this](float x) { _scrollRect->SetPositionX(x); }, {.ease = Ease::OutQuad});
}

} // namespace Korvane::Client
