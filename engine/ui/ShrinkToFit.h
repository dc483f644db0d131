#pragma once
#include "engine/scene/Component.h"
#include <string>

namespace Engine {
class Label;

/// Scales its object down, about its pivot, while the object's label is wider than `width` or, if it wraps, higher than
/// `height`. Text that has reached the smallest legible size keeps that height and is condensed instead.
class ShrinkToFit : public Component {
public:
    float width = 0, height = 0;
    BOOST_DESCRIBE_CLASS(ShrinkToFit, (Component), (width, height), (), ())

protected:
    void LateUpdated() override;

private:
    void FitLines(const Label& label);
    std::string _fittedText; // of a label that wraps
};

} // namespace Engine
