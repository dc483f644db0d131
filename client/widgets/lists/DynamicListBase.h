#pragma once
#include "client/widgets/lists/WidgetBase.h"
#include "engine/assets/Content.h"
#include "engine/assets/DiContainerAdapter.h"
#include "engine/ui/controls/ScrollView.h"
#include <deque>

namespace Korvane::Client {

enum class ScrollOrientation { Horizontal, Vertical };
DESCRIBE_ENUM(ScrollOrientation, Horizontal, Vertical)

/// The part of `UIDynamicList` that knows no data: it lays out as many widgets as the view needs, and moves those that
/// leave one end to the other. It needs a `ScrollView` on its object.
class DynamicListBase : public WidgetBase {
public:
    void Construct(const IDiContainerAdapter& container) { _container = &container; }

    /// As in `ScrollView`: a horizontal list starts at 0, a vertical one at 1.
    void SetScrollPosition(float normalizedPosition, bool useAnimation);
    /// Brings the item to the middle of the view, or as near as the list's ends allow. Throws an
    /// ArgumentOutOfRangeException for an index outside the data.
    void GoToElement(int index, bool useAnimation);
    /// Fills all widgets again, after the data has changed.
    void SyncWithData(bool withResetPosition);
    BOOST_DESCRIBE_CLASS(DynamicListBase, (WidgetBase), (), (_template),
                         (_scrollOrientation, _elementWidth, _elementHeight, _space, _extraSlots, _elementTweenTime,
                          _scrollAnimationDuration))

protected:
    virtual int ItemCount() const = 0;
    virtual void Fill(WidgetBase& widget, int index) = 0;

    void Initialize(const SceneObject& widgetTemplate);
    bool WasInitialized() const { return bool(_scrollRect); }
    Template<SceneObject> _template;

private:
    void LateUpdated() override;
    void Spawn(const SceneObject& widgetTemplate);
    void AdjustLayout();
    void FollowScrolling();
    void MoveWindow(int firstIndex);
    void SetWidget(WidgetBase& widget, int index);
    vec2 CalculatePosition(int index) const;

    int Axis() const { return _scrollOrientation == ScrollOrientation::Vertical; }
    vec2 Step() const { return vec2(_elementWidth, _elementHeight) + _space; }
    SceneObject& Content() const { return *_scrollRect->content; }

    const IDiContainerAdapter* _container = nullptr;
    ScrollOrientation _scrollOrientation{};
    float _elementWidth = 0, _elementHeight = 0; // 0: the view's
    float _space = 0;
    int _extraSlots = 2;            // spare widgets beyond those that fit; a grid needs two lines of them
    float _elementTweenTime = 0.2f; // of a widget's first appearance; 0: none
    float _scrollAnimationDuration = 1;

    Ref<ScrollView> _scrollRect;
    vec2 _viewSize{0};
    int _itemsPerLine = 1;                        // across the scrolling axis
    std::deque<Ref<WidgetBase>> _linkedListItems; // in the order of their items
    int _currentWidgetIndex = 0;                  // the item of the first one
};

} // namespace Korvane::Client
