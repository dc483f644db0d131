#pragma once
#include "engine/scene/SceneObject.h"

namespace Engine {

/// Provides its object's preferred size. It is used on each axis where the object has neither a size nor stretching
/// anchors.
struct SizeProvider {
    virtual ~SizeProvider() = default;
    /// `width` is the object's width, or 0 if that is not determined yet.
    virtual vec2 PreferredSize(float width) const = 0;
};

/// Positions the active children of its object. A child's own position is an offset from its slot, so it can still be
/// dragged and animated.
class Layout : public Component, public SizeProvider {
public:
    vec2 padding{0};  // horizontal and vertical
    vec2 align{0.5f}; // of all children together within the rectangle: 0 is left and bottom

    virtual void Arrange(vec2 size) = 0;
    BOOST_DESCRIBE_CLASS(Layout, (Component), (padding, align), (), ())

protected:
    /// Places a child's lower left corner at `corner`, measured from the lower left corner of this object.
    void PlaceChild(SceneObject& child, vec2 corner, vec2 childSize, vec2 size) const;
};

/// Lays out children left to right or top to bottom. Children with stretching anchors share the remaining space.
class Row : public Layout {
public:
    float spacing = 0;
    bool vertical = false;
    void Arrange(vec2 size) override;
    vec2 PreferredSize(float width) const override;
    BOOST_DESCRIBE_CLASS(Row, (Layout), (spacing, vertical), (), ())

private:
    struct Space {
        vec2 stretchSize; // available to each child that stretches along the row
        float unused;     // along the row
    };
    /// Sizes the children that do not stretch along the row, and shares out the rest.
    Space ResolveFixedChildren(vec2 size, vec2 available) const;
};

/// Lays out children in equal cells, row by row from the upper left.
class Grid : public Layout {
public:
    vec2 cell{100}, spacing{0};
    int columns = 0;             // 0: as many as fit
    int rows = 0;                // with `columns`: more children than fit into these add columns; 0: no limit
    bool centersLastRow = false; // when it isn't full
    void Arrange(vec2 size) override;
    vec2 PreferredSize(float width) const override;
    BOOST_DESCRIBE_CLASS(Grid, (Layout), (cell, spacing, columns, rows, centersLastRow), (), ())

private:
    int Columns(float width) const;
};

/// Sizes an object, given its parent's size and the space available to it.
vec2 ResolveSize(SceneObject& object, vec2 parent, vec2 available);
/// Lays out all canvases now, as each frame does before drawing. Sizes and positions are final afterwards.
void RebuildLayout();
/// Lays out an object's descendants, even while it is inactive.
void UpdateLayout(SceneObject& object);

} // namespace Engine
