#define GLM_ENABLE_EXPERIMENTAL
#include "engine/animation/Ease.h"
#include <algorithm>
#include <cmath>
#include <glm/gtx/easing.hpp>
#include <numbers>

namespace Engine {

static float ElasticOut(float t, float amplitude, float period) {
    constexpr float twoPi = 2 * std::numbers::pi_v<float>;
    amplitude = std::max(amplitude, 1.f);
    const float phase = period / twoPi * std::asin(1 / amplitude);
    return 1 + amplitude * std::exp2(-10 * t) * std::sin((t - phase) * twoPi / period);
}

static float ElasticOut(const float& t) { return ElasticOut(t, 1, 0.3f); }

float Easing::At(float t, double seconds) const {
    // In the order of the enumeration.
    static constexpr float (*shapes[])(const float&) = {glm::linearInterpolation,  glm::quadraticEaseIn,
                                                        glm::quadraticEaseOut,     glm::cubicEaseIn,
                                                        glm::cubicEaseOut,         glm::cubicEaseInOut,
                                                        glm::quarticEaseOut,       glm::sineEaseInOut,
                                                        glm::exponentialEaseIn,    glm::exponentialEaseOut,
                                                        glm::exponentialEaseInOut, glm::backEaseIn,
                                                        glm::backEaseOut,          ElasticOut,
                                                        glm::bounceEaseIn,         glm::bounceEaseOut};
    if (t <= 0 || t >= 1) return t <= 0 ? 0.f : 1.f;
    if (const auto* ease = std::get_if<Ease>(&_shape)) return shapes[int(*ease)](t);
    if (const auto* curve = std::get_if<Curve>(&_shape)) return curve->At(t);
    const auto& elastic = std::get<Elastic>(_shape);
    return ElasticOut(t, elastic.amplitude, elastic.period > 0 ? float(elastic.period / seconds) : 0.3f);
}

} // namespace Engine
