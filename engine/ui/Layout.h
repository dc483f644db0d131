#pragma once
#include "engine/scene/SceneObject.h"

namespace Engine {

/// Knows how large its object wants to be. It is asked along each axis on which the object has neither a size of its
/// own nor anchors that span its parent.
struct Sized {
    virtual ~Sized() = default;
    /// `width` is the one that the object has got, or 0 as long as that is open.
    virtual vec2 PreferredSize(float width) const = 0;
};

/// Gives the active children of its object their places. A child's own position is an offset from its place, so it can
/// be dragged and moved all the same.
class Layout : public Component, public Sized {
public:
    vec2 padding{0};  // left and right, below and above
    vec2 align{0.5f}; // of all children together within the rectangle: 0 is left and bottom

    virtual void Arrange(vec2 size) = 0;
    BOOST_DESCRIBE_CLASS(Layout, (Component), (padding, align), (), ())

protected:
    /// Puts a child's lower left corner there, from the one of the rectangle.
    void Put(SceneObject& child, vec2 corner, vec2 childSize, vec2 size) const;
};

/// One after another, from the left or from the top. Children whose anchors span the row share what the others leave.
class Row : public Layout {
public:
    float spacing = 0;
    bool vertical = false;
    void Arrange(vec2 size) override;
    vec2 PreferredSize(float width) const override;
    BOOST_DESCRIBE_CLASS(Row, (Layout), (spacing, vertical), (), ())
};

/// In equal cells, row by row from the upper left.
class Grid : public Layout {
public:
    vec2 cell{100}, spacing{0};
    int columns = 0; // as many as fit
    void Arrange(vec2 size) override;
    vec2 PreferredSize(float width) const override;
    BOOST_DESCRIBE_CLASS(Grid, (Layout), (cell, spacing, columns), (), ())

private:
    int Columns(float width) const;
};

/// Lays out everything at once, as each frame does before it is drawn: what is read afterwards is final.
void RebuildLayout();
/// Lays out what lies below an object, also while it is hidden.
void Arrange(SceneObject& object);

} // namespace Engine
