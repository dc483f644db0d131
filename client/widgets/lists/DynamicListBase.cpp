#include "client/widgets/lists/DynamicListBase.h"
#include "engine/animation/tween/Tween.h"

namespace Korvane::Client {

void DynamicListBase::Initialize(const SceneObject& widgetTemplate) {
    _scrollRect = object().Get<ScrollView>();
    _scrollRect->vertical = Axis() == 1;
    _scrollRect->horizontal = Axis() == 0;
    _viewSize = object().rect().size;
    if (_elementWidth <= 0) _elementWidth = _viewSize.x;
    if (_elementHeight <= 0) _elementHeight = _viewSize.y;

    Content().pivot = {0, 1};
    Content().SetInset(Transform::Edge::Left, 0, _viewSize.x);
    Content().SetInset(Transform::Edge::Top, 0, _viewSize.y);
    Spawn(widgetTemplate);
    AdjustLayout();
}

void DynamicListBase::Spawn(const SceneObject& widgetTemplate) {
    const auto capacity = glm::max(glm::ivec2(_viewSize / Step()), 1);
    _itemsPerLine = capacity[1 - Axis()];
    for (int index = 0; index < capacity.x * capacity.y + _extraSlots; ++index) {
        auto& widget = _container->InstantiateTemplateForComponent<WidgetBase>(widgetTemplate, Content());
        auto& instance = widget.object();
        instance.name = widgetTemplate.name + "_" + std::to_string(index);
        instance.pivot = vec2(0.5f);
        instance.SetInset(Transform::Edge::Left, 0, _elementWidth);
        instance.SetInset(Transform::Edge::Top, 0, _elementHeight);
        SetWidget(widget, index);
        _linkedListItems.emplace_back(widget);
        if (_elementTweenTime <= 0) continue;
        instance.scale = vec3(0);
        Tween::To(instance, &Transform::scale, vec3(1), _elementTweenTime,
                  {.ease = Ease::InBounce, .delay = _elementTweenTime * index * 0.5 + 0.2});
    }
}

/// Of the item's centre, from the content's upper left corner.
vec2 DynamicListBase::CalculatePosition(int index) const {
    vec2 cell(index % _itemsPerLine);
    cell[Axis()] = index / _itemsPerLine;
    return (cell * Step() + vec2(_elementWidth, _elementHeight) / 2.f) * vec2(1, -1);
}

void DynamicListBase::AdjustLayout() {
    const int lines = (ItemCount() + _itemsPerLine - 1) / _itemsPerLine;
    Content().SetSize(Axis(), Step()[Axis()] * lines);
}

void DynamicListBase::SetWidget(WidgetBase& widget, int index) {
    widget.object().SetAnchoredPosition(CalculatePosition(index));
    widget.object().SetActive(index < ItemCount());
    if (index < ItemCount()) Fill(widget, index);
}

// ---- scrolling

void DynamicListBase::LateUpdated() {
    if (WasInitialized()) FollowScrolling();
}

void DynamicListBase::FollowScrolling() {
    const float scrolled = (Content().AnchoredPosition() * vec2(-1, 1))[Axis()];
    const int firstVisible = int(scrolled / Step()[Axis()]) * _itemsPerLine;
    MoveWindow(std::clamp(firstVisible, 0, std::max(ItemCount() - int(_linkedListItems.size()), 0)));
}

/// Fills only the widgets whose item changes.
void DynamicListBase::MoveWindow(int firstIndex) {
    auto& widgets = _linkedListItems;
    const int count = widgets.size();
    _currentWidgetIndex = std::clamp(_currentWidgetIndex, firstIndex - count, firstIndex + count); // skips a far jump
    while (_currentWidgetIndex < firstIndex) {
        widgets.push_back(widgets.front());
        widgets.pop_front();
        widgets.back()->object().SetLastSibling();
        SetWidget(*widgets.back(), _currentWidgetIndex++ + count);
    }
    while (_currentWidgetIndex > firstIndex) {
        widgets.push_front(widgets.back());
        widgets.pop_back();
        widgets.front()->object().SetFirstSibling();
        SetWidget(*widgets.front(), --_currentWidgetIndex);
    }
}

void DynamicListBase::SetScrollPosition(float normalizedPosition, bool useAnimation) {
    auto& view = *_scrollRect;
    const auto scrollTo = [&view, axis = Axis()](float at) { axis ? view.SetPositionY(at) : view.SetPositionX(at); };
    KillTweens(view);
    Tween::Number(view, view.position()[Axis()], normalizedPosition, useAnimation ? _scrollAnimationDuration : 0,
                  scrollTo);
    FollowScrolling();
}

void DynamicListBase::GoToElement(int index, bool useAnimation) {
    if (index < 0 || index >= ItemCount()) throw ArgumentOutOfRangeException("index", "The list has no such item.");
    const float view = _viewSize[Axis()], range = Content().rect().size[Axis()] - view;
    const float fromStart = range > 0 ? Clamp01((std::abs(CalculatePosition(index)[Axis()]) - view / 2) / range) : 0;
    SetScrollPosition(Axis() ? 1 - fromStart : fromStart, useAnimation);
}

void DynamicListBase::SyncWithData(bool withResetPosition) {
    AdjustLayout();
    if (withResetPosition) Content().position[Axis()] = 0;
    FollowScrolling();
    int index = _currentWidgetIndex;
    for (const auto& widget : _linkedListItems) SetWidget(*widget, index++);
}

} // namespace Korvane::Client
