#include "engine/render/Painter.h"
#include "engine/render/Pictures.h"
#include "engine/stage/Camera.h"
#include <algorithm>
#include <glm/geometric.hpp>

namespace Engine {

using Step = Drawing::Step;

View View::Of(const Camera& camera) {
    const vec2 size = camera.pixels();
    const auto& at = camera.object();
    return {camera.ToScreen(),  size,       size.y / 2 / std::tan(glm::radians(camera.lens.fieldOfView) / 2),
            at.WorldPosition(), at.Right(), at.Up()};
}

static vec3 Divide(const vec4& at) { return at.w > 0 ? vec3(at.x / at.w, at.y / at.w, at.w) : vec3(0); }

vec3 View::Project(vec3 world) const { return Divide(toScreen * vec4(world, 1)); }

/// Nobody sees all of what is much larger than the screen: it need not be that sharp.
static Seen Bounded(Seen seen, vec2 screen) {
    const vec2 most = 2.f * screen / seen.pixels;
    if (const float share = std::min(most.x, most.y); share < 1)
        seen.pixels = glm::round(seen.pixels * share), seen.unit *= share;
    return seen;
}

const Seen& Painter::Choose(const std::shared_ptr<const Texture>& image, Shown& shown, const Seen& rest, vec2 pixels) {
    if (image->ownSize().x > 0) return shown.drawn = {image->ownSize()};
    const Seen still = Bounded(rest, view.size);
    Seen best = still;
    // What only breathes a little is not worth another picture.
    if (patient || glm::any(glm::greaterThan(glm::abs(pixels - rest.pixels), rest.pixels * 0.08f)))
        best = Bounded({glm::round(pixels), rest.unit * pixels.y / rest.pixels.y, rest.element}, view.size);

    constexpr int Frames = 4; // at rest
    if (shown.image.lock() != image || shown.drawn.element != rest.element)
        shown = {image, still, best};
    else if (best != shown.wanted)
        shown.wanted = best, shown.still = 0;
    else if (best != shown.drawn && ++shown.still >= Frames && _pictures.Ready(_pictures.For(image, best)))
        shown.drawn = best;
    if (patient) shown.drawn = best;
    return shown.drawn;
}

void Painter::Draw(const std::shared_ptr<const Texture>& image, Shown& shown, const Seen& rest, const mat4& toScreen,
                   const Rect& area, const Dye& dye, const Rect& part) {
    if (!image || dye.tint.a <= 0 || std::min(area.size.x, area.size.y) <= 0 || std::min(part.size.x, part.size.y) <= 0)
        return;
    const auto corner = [&](vec2 at) {
        return Divide(toScreen * vec4(area.min + area.size * (part.min + part.size * at), 0, 1));
    };
    const vec3 a = corner({0, 0}), b = corner({0, 1}), c = corner({1, 1}), d = corner({1, 0});
    const float seenArea = std::abs((c.x - a.x) * (b.y - d.y) - (c.y - a.y) * (b.x - d.x)) / 2;
    if (std::min({a.z, b.z, c.z, d.z}) <= 0 || seenArea < 0.25f) return; // behind the camera, or seen from the side
    const vec2 low = glm::min(glm::min(a, b), glm::min(c, d)), high = glm::max(glm::max(a, b), glm::max(c, d));
    if (high.x < 0 || high.y < 0 || low.x > view.size.x || low.y > view.size.y) return;

    const vec2 pixels = vec2(glm::distance(vec2(a), vec2(d)), glm::distance(vec2(a), vec2(b))) / part.size;
    const auto& seen = Choose(image, shown, rest, pixels);
    drawing.steps.push_back({Step::Image, &_pictures.For(image, seen), {a, b, c, d}, part, dye});
    drawing.steps.back().dye.grey = std::max(dye.grey, grey);
}

void Painter::Draw(std::span<const Corner> corners) {
    auto& all = drawing.corners;
    drawing.steps.push_back({.kind = Step::Triangles, .first = all.size(), .count = corners.size()});
    all.insert(all.end(), corners.begin(), corners.end());
}

void Painter::Clip(const Rect& pixels) {
    vec2 min = glm::round(pixels.min), max = glm::round(pixels.max());
    if (!_clips.empty()) min = glm::max(min, _clips.back().min), max = glm::min(max, _clips.back().max());
    _clips.push_back({min, glm::max(max - min, vec2(0))});
    drawing.steps.push_back({.kind = Step::Clip, .area = _clips.back()});
}

void Painter::Unclip() {
    _clips.pop_back();
    drawing.steps.push_back({.kind = Step::Clip, .area = _clips.empty() ? Rect{{}, view.size} : _clips.back()});
}

void Painter::BeginGroup() {
    _groups.push_back(drawing.steps.size());
    drawing.steps.push_back({.kind = Step::Group});
}

void Painter::EndGroup(float alpha) {
    auto& steps = drawing.steps;
    const auto begin = steps.begin() + _groups.back();
    _groups.pop_back();
    if (alpha <= 0) {
        steps.erase(begin, steps.end());
    } else if (steps.end() - begin <= 2) { // no need to draw one picture apart
        for (auto step = begin; step != steps.end(); ++step) step->dye.tint.a *= alpha;
        steps.erase(begin);
    } else {
        steps.push_back({.kind = Step::EndOfGroup, .dye = {.tint = Color().WithAlpha(alpha)}});
    }
}

} // namespace Engine
