#pragma once
#include "engine/scene/Component.h"

namespace Engine {

/// Scales its object down, about its pivot, while the object's label is wider than `width`. Text that has reached
/// the smallest legible size keeps that height and is condensed instead.
class ShrinkToFit : public Component {
public:
    float width = 0;
    BOOST_DESCRIBE_CLASS(ShrinkToFit, (Component), (width), (), ())

protected:
    void LateUpdated() override;
};

} // namespace Engine
