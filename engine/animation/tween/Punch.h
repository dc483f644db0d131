#pragma once
#include "engine/animation/tween/Tween.h"

namespace Engine {

struct PunchOptions {
    int vibrato = 10;     // swings per second; there are at least two: out and back
    float elasticity = 1; // how far it swings past the start value, from 0 to 1
    double delay = 0;
};

Tween Punch(std::unique_ptr<Interpolator> offset, double seconds, const PunchOptions& options = {});

/// Swings a value out by `punch`, and back to where it was in shrinking swings. It adds to other changes of the value.
template <class T, class At>
Tween Punch(T& target, At at, ValueAt<T, At> punch, double seconds, const PunchOptions& options = {}) {
    return Punch(Interpolator::By(target, at, punch), seconds, options);
}

} // namespace Engine
