#include "engine/render/Printer.h"
#include "engine/render/textures/TextureCache.h"
#include "engine/render/Pixels.h"
#include <atomic>
#include <glm/geometric.hpp>
#include <glm/matrix.hpp>

namespace Engine {

using Command = DrawList::Command;

/// Pixels from `from` up to `to`, that one left out.
struct Span {
    int from, to;
};

/// A rectangle of pixels. Rows count from the top from here on.
struct PixelArea {
    int left, top, right, bottom;
    PixelArea Cut(const PixelArea& by) const {
        return {std::max(left, by.left), std::max(top, by.top), std::min(right, by.right), std::min(bottom, by.bottom)};
    }
    Span Cut(Span span) const { return {std::max(span.from, left), std::min(span.to, right)}; }
};

/// The pixels of a row whose middles lie within a convex outline.
static Span SpanAt(std::span<const vec2> corners, int y) {
    float from = 1e9f, to = -1e9f;
    const float middle = y + 0.5f;
    for (std::size_t i = 0, before = corners.size() - 1; i < corners.size(); before = i++) {
        // Neighbours share an edge: both must find it at the same place.
        vec2 high = corners[before], low = corners[i];
        if (high.y > low.y) std::swap(high, low);
        if (high.y > middle || low.y <= middle) continue;
        const float x = high.x + (low.x - high.x) * (middle - high.y) / (low.y - high.y);
        from = std::min(from, x), to = std::max(to, x);
    }
    return {int(std::ceil(from - 0.5f)), int(std::ceil(to - 0.5f))};
}

/// Calls `draw` for each row of an outline, as far as an area leaves anything of it.
template <class F> static void ForRows(std::span<const vec2> corners, const PixelArea& area, F draw) {
    float top = 1e9f, bottom = -1e9f;
    for (const auto& corner : corners) top = std::min(top, corner.y), bottom = std::max(bottom, corner.y);
    const int last = std::min(float(area.bottom), std::ceil(bottom));
    for (int y = std::max(float(area.top), std::floor(top)); y < last; ++y)
        if (const auto span = area.Cut(SpanAt(corners, y)); span.from < span.to) draw(y, span);
}

// ---- images

/// Where an image comes to lie.
struct Patch {
    const Bitmap* image;
    std::array<vec2, 4> corners; // around what is seen of it
    Stain stain;
    enum Kind { Copied, Flat, Receding } kind = Flat; // neither scaled nor turned; without and with perspective
    glm::mat3 toImage{1};                             // from the screen; the third number divides the others

    Patch(const Command& step, float height);
    void Draw(Bitmap& to, const PixelArea& clip) const;

private:
    void DrawRow(std::uint32_t* to, Span span, int y) const;
};

/// Takes the unit square to a quadrangle, as perspective does.
static glm::mat3 SquareTo(const std::array<vec2, 4>& corners) {
    const auto& [a, b, c, d] = corners;
    const auto cross = [](vec2 p, vec2 q) { return p.x * q.y - p.y * q.x; };
    const vec2 bend = a - d + c - b;
    if (glm::length(bend) < 0.01f) return {vec3(d - a, 0), vec3(b - a, 0), vec3(a, 1)};
    const float size = cross(d - c, b - c), g = cross(bend, b - c) / size, h = cross(d - c, bend) / size;
    return {vec3(d - a + g * d, g), vec3(b - a + h * b, h), vec3(a, 1)};
}

Patch::Patch(const Command& step, float height)
    : image(&step.texture->raster.bitmap), corners(step.corners), stain(step.tint) {
    for (auto& corner : corners) corner.y = height - corner.y;
    const auto& [a, b, c, d] = corners; // lower left, upper left, upper right, lower right

    // In the image: the part that is seen, and the same with the border that belongs to the outer edges.
    const vec2 size = step.texture->size(), border(step.texture->raster.border);
    const auto& part = step.area;
    const Rect seen{border + vec2(part.min.x, 1 - part.max().y) * size, part.size * size};
    const vec2 before = border * vec2(part.min.x <= 0, part.max().y >= 1);
    const vec2 behind = border * vec2(part.max().x >= 1, part.min.y <= 0);
    const vec2 low = seen.min - before, high = seen.max() + behind;
    const vec2 edges[] = {{low.x, high.y}, low, {high.x, low.y}, high};

    // One that stands upright and unscaled is sharp only on whole pixels.
    const vec2 grown = glm::abs(vec2(d.x - a.x, a.y - b.y) - seen.size);
    if (a.x == b.x && a.y == d.y && std::max(grown.x, grown.y) < 0.75f) {
        kind = Copied;
        const vec2 offset = glm::round(b - seen.min);
        toImage[2] = vec3(-offset, 1);
        for (int i = 0; i < 4; ++i) corners[i] = edges[i] + offset;
        return;
    }
    const glm::mat3 toSquare(1 / seen.size.x, 0, 0, 0, -1 / seen.size.y, 0, -seen.min.x / seen.size.x,
                             seen.max().y / seen.size.y, 1);
    const auto toScreen = SquareTo(corners) * toSquare;
    toImage = glm::inverse(toScreen);
    if (toScreen[0].z != 0 || toScreen[1].z != 0) kind = Receding;
    for (int i = 0; i < 4; ++i) {
        const vec3 at = toScreen * vec3(edges[i], 1);
        corners[i] = vec2(at) / at.z;
    }
}

void Patch::Draw(Bitmap& to, const PixelArea& clip) const {
    ForRows(corners, clip, [&](int y, Span span) { DrawRow(&to.pixels[y * to.width], span, y); });
}

void Patch::DrawRow(std::uint32_t* row, Span span, int y) const {
    const auto lay = [&](auto next) {
        const int count = span.to - span.from;
        if (stain.plain())
            Lay(row + span.from, count, next);
        else
            Lay(row + span.from, count, [&] { return stain(next()); });
    };
    if (kind == Copied) {
        const auto* from = &image->pixels[(y + int(toImage[2].y)) * image->width + span.from + int(toImage[2].x)];
        return lay([&] { return Load(std::exchange(from, from + 2)); });
    }
    const Sampler sample(*image);
    const auto place = [](vec2 at) { return glm::ivec2((at - 0.5f) * float(Sampler::One)); };
    vec3 at = toImage * vec3(span.from + 0.5f, y + 0.5f, 1);
    const vec3 step = toImage[0];
    if (kind == Flat) {
        glm::ivec2 here = place(at);
        const glm::ivec2 way(vec2(step) * float(Sampler::One));
        return lay([&] {
            const auto first = here;
            here += 2 * way;
            return sample(first, first + way);
        });
    }
    lay([&] {
        const vec3 first = at, second = at + step;
        at += 2.f * step;
        return sample(place(vec2(first) / first.z), place(vec2(second) / second.z));
    });
}

// ---- triangles

/// Its colours change evenly from corner to corner.
static void DrawTriangle(Bitmap& to, std::span<const Vertex, 3> corners, float alpha, const PixelArea& clip) {
    vec2 at[3];
    vec4 colors[3];
    for (int i = 0; i < 3; ++i) {
        const auto& [place, color] = corners[i];
        const float a = Clamp01(color.a) * Clamp01(alpha) * 255;
        at[i] = {place.x, to.height - place.y};
        colors[i] = {Clamp01(color.b) * a, Clamp01(color.g) * a, Clamp01(color.r) * a, a};
    }
    const vec2 p = at[1] - at[0], q = at[2] - at[0];
    const float size = p.x * q.y - p.y * q.x;
    if (std::abs(size) < 1e-4f) return;
    const vec4 u = (colors[1] - colors[0]) / size, v = (colors[2] - colors[0]) / size;
    const vec4 across = u * q.y - v * p.y, down = v * p.x - u * q.x; // from pixel to pixel
    ForRows(at, clip, [&](int y, Span span) {
        const vec2 way = vec2(span.from, y) + 0.5f - at[0];
        vec4 color = colors[0] + across * way.x + down * way.y + 0.5f;
        Lay(&to.pixels[y * to.width + span.from], span.to - span.from, [&] {
            Lanes lanes;
            for (int i = 0; i < 4; ++i) lanes[i] = color[i], lanes[i + 4] = color[i] + across[i];
            color += 2.f * across;
            return lanes;
        });
    });
}

// ---- groups

static void Widen(Rect& area, vec2 point) {
    const vec2 min = glm::min(area.min, point), max = glm::max(area.max(), point);
    area = {min, max - min};
}

/// Finds the room that each group takes.
void Printer::MeasureGroups(DrawList& drawList, vec2 size) const {
    std::vector<Rect*> open;
    const auto* patch = _patches.data();
    for (auto& step : drawList.commands) {
        if (step.kind == Command::BeginGroup) {
            step.area = {size, -size};
            open.push_back(&step.area);
        } else if (step.kind == Command::EndGroup) {
            step.area = *open.back();
            open.pop_back();
        }
        std::span<const vec2> corners;
        if (step.kind == Command::Image) corners = (patch++)->corners;
        for (auto* area : open) {
            for (const auto& corner : corners) Widen(*area, {corner.x, size.y - corner.y});
            for (const auto& corner : drawList.VerticesOf(step)) Widen(*area, corner.position);
        }
    }
}

// ---- the whole

/// Draws some rows, whatever happens to the others meanwhile.
void Printer::DrawRows(const DrawList& drawList, Bitmap& onto, const PixelArea& rows) {
    const auto areaOf = [&](const Rect& area) {
        const float height = onto.height;
        return PixelArea{int(std::floor(area.min.x)), int(std::floor(height - area.max().y)),
                         int(std::ceil(area.max().x)), int(std::ceil(height - area.min.y))}
            .Cut(rows);
    };
    PixelArea clip = rows;
    std::size_t depth = 0;
    const auto target = [&]() -> Bitmap& { return depth ? _layers[depth - 1] : onto; };
    const auto* patch = _patches.data();
    for (const auto& step : drawList.commands) {
        if (step.kind == Command::Image) (patch++)->Draw(target(), clip);
        for (auto corners = drawList.VerticesOf(step); !corners.empty(); corners = corners.subspan(3))
            DrawTriangle(target(), corners.first<3>(), step.tint.color.a, clip);
        if (step.kind == Command::Clip) clip = areaOf(step.area);
        if (step.kind == Command::BeginGroup) {
            ++depth;
            const auto area = areaOf(step.area);
            for (int y = area.top; y < area.bottom; ++y)
                std::fill_n(&target().pixels[y * onto.width + area.left], std::max(0, area.right - area.left), 0);
        }
        if (step.kind == Command::EndGroup) {
            const auto& layer = target();
            const auto area = areaOf(step.area).Cut(clip);
            const Stain faded(step.tint);
            --depth;
            for (int y = area.top; y < area.bottom; ++y) {
                const auto* from = &layer.pixels[y * onto.width + area.left];
                Lay(&target().pixels[y * onto.width + area.left], area.right - area.left,
                    [&] { return faded(Load(std::exchange(from, from + 2))); });
            }
        }
    }
}

Crew::Crew() {
    for (unsigned i = 1; i < std::min(std::thread::hardware_concurrency(), 8u); ++i)
        _threads.emplace_back([this] {
            for (_begun.acquire(); _work; _begun.acquire()) {
                (*_work)();
                _done.release();
            }
        });
}

void Crew::Do(const std::function<void()>& work) {
    _work = &work;
    _begun.release(_threads.size());
    work();
    for (std::size_t i = 0; i < _threads.size(); ++i) _done.acquire();
}

Crew::~Crew() {
    _work = nullptr;
    _begun.release(_threads.size());
    for (auto& thread : _threads) thread.join();
}

Printer::Printer() = default;
Printer::~Printer() = default;

void Printer::Print(DrawList& drawList, std::uint32_t ground, Bitmap& onto) {
    std::erase_if(drawList.commands,
                  [](const Command& step) { return step.texture && !TextureCache::Wait(*step.texture); });
    _patches.clear();
    std::size_t depth = 0, deepest = 0;
    for (const auto& step : drawList.commands) {
        if (step.kind == Command::BeginGroup) deepest = std::max(deepest, ++depth);
        if (step.kind == Command::EndGroup) --depth;
        if (step.kind == Command::Image) _patches.emplace_back(step, onto.height);
    }
    if (deepest > _layers.size()) _layers.resize(deepest);
    for (auto& layer : std::span(_layers).first(deepest))
        if (layer.width != onto.width || layer.height != onto.height) layer = Bitmap(onto.width, onto.height);
    if (deepest) MeasureGroups(drawList, {onto.width, onto.height});

    constexpr int Rows = 32;
    std::atomic<int> next = 0;
    if (!_crew) _crew.emplace();
    _crew->Do([&] {
        for (int top; (top = next.fetch_add(Rows)) < onto.height;) {
            const PixelArea rows{0, top, onto.width, std::min(top + Rows, onto.height)};
            std::fill(&onto.pixels[top * onto.width], &onto.pixels[rows.bottom * onto.width], ground);
            DrawRows(drawList, onto, rows);
        }
    });
    drawList.commands.clear();
    drawList.vertices.clear();
}

} // namespace Engine
