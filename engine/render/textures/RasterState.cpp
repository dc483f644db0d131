#include "engine/render/textures/RasterState.h"
#include "engine/render/cache/TextureCache.h"
#include <algorithm>
#include <cmath>

namespace Engine {

static float Area(const RasterSize& size) { return size.pixels.x * size.pixels.y; }

static bool IsBlurred(const RasterSize& raster, const RasterSize& wanted) { return Area(wanted) > 1.5f * Area(raster); }

/// The size that something which springs up will have when its raster is ready.
static RasterSize Ahead(const RasterSize& size, const RasterSize& before) {
    constexpr float Frames = 3, Most = 1.8f;
    const float room = std::sqrt(LargeRasterArea / Area(size)); // a large one would take too long
    const float scale = std::min({std::pow(Area(size) / Area(before), Frames / 2), Most, room});
    return scale > 1 ? RasterSize{glm::round(size.pixels * scale), size.unit * scale, size.element} : size;
}

/// Whether they differ by at most that fraction.
static bool AreSimilar(const RasterSize& a, const RasterSize& b, float tolerance) {
    const vec3 first(a.pixels, a.unit), second(b.pixels, b.unit);
    return glm::all(glm::lessThanEqual(glm::abs(first - second), second * tolerance));
}

float QuantizeScale(float value) {
    constexpr float Steps = 14; // per doubling
    return std::exp2(std::round(std::log2(value) * Steps) / Steps);
}

const RasterSize& RasterState::Choose(TextureCache& cache, const std::shared_ptr<const Texture>& texture,
                                      const RasterSize& unscaled, const RasterSize& wanted) {
    if (_texture.lock() != texture || _current.element != wanted.element) {
        // What starts small is usually popping in, and will end unscaled.
        Start(cache, texture, Area(wanted) > 2 * Area(unscaled) ? wanted : unscaled);
    } else if (_frame != cache.frame()) {
        Advance(cache, texture);
    } else if (Area(wanted) <= Area(_wanted)) {
        return _current;
    }
    _frame = cache.frame(), _wanted = wanted;
    return _current;
}

void RasterState::Start(TextureCache& cache, const std::shared_ptr<const Texture>& texture, const RasterSize& size) {
    _texture = texture;
    _current = _next = size;
    _equal = _similar = {size, 1};
    // The frame waits for its rasters, so a coarse one stands in for a large one until that is ready. It is so small
    // that the frame can make it by itself while all workers are busy: a ground is never missing below its trees.
    constexpr float LargestStandIn = 200 * 200;
    if (Area(size) <= LargeRasterArea || cache.Get(texture, size).ready()) return;
    const float shrink = std::max(4.f, std::sqrt(Area(size) / LargestStandIn));
    _current = {glm::ceil(size.pixels / shrink), size.unit / shrink, size.element};
}

void RasterState::Advance(TextureCache& cache, const std::shared_ptr<const Texture>& texture) {
    const auto extend = [&](Streak& streak, bool matches) {
        constexpr int FramesUntilSettled = 3;
        streak = matches ? Streak{streak.size, std::min(streak.frames + 1, FramesUntilSettled)} : Streak{_wanted};
        return streak.frames == FramesUntilSettled;
    };
    constexpr float Visible = 0.08f, RoundingError = 1e-4f;
    const auto before = _equal.size; // wanted in the last frame
    const bool rested = _similar.frames > 0;
    const bool still = extend(_equal, _wanted == _equal.size);
    const bool wavering = extend(_similar, AreSimilar(_wanted, _similar.size, Visible)); // breathing, for example
    if (_next == _current) { // one at a time, or a long zoom would keep all cores busy
        auto target = wavering ? _similar.size : _wanted;
        const bool blurred = IsBlurred(_current, target);
        if (blurred && !rested) target = Ahead(target, before);
        if (still && !AreSimilar(_current, _equal.size, RoundingError))
            _next = _equal.size;
        else if (!AreSimilar(_current, target, Visible)) // what pulses is soon served by the cache
            _next = cache.FindNearEnough(*texture, target, blurred).value_or(wavering || blurred ? target : _current);
    }
    if (_next != _current && cache.UploadIfIdle(cache.Get(texture, _next))) _current = _next;
}

} // namespace Engine
