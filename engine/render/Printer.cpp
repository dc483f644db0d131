#include "engine/render/Printer.h"
#include "engine/render/Pictures.h"
#include <algorithm>
#include <glm/geometric.hpp>

namespace Engine {

using Step = Drawing::Step;

Printer::~Printer() {
    for (auto* layer : _layers) SDL_DestroyTexture(layer);
}

/// Gives an image its border and its place on the sheet. One that stands upright and unscaled is sharp only on whole
/// pixels.
static void Place(Step& step) {
    const auto& picture = *step.picture;
    const Rect part = step.area;
    const vec2 size = picture.size * part.size; // of the part
    auto [a, b, c, d] = step.corners;
    const vec2 pixels(glm::distance(a, d), glm::distance(a, b));
    if (a.y == d.y && a.x == b.x && a.x < d.x && a.y < b.y &&
        glm::all(glm::lessThan(glm::abs(pixels - size), vec2(0.75f)))) {
        a = glm::round(a), c = a + size;
        b = {a.x, c.y}, d = {c.x, a.y};
    }
    // Where the part reaches the image's edge, the border belongs to it.
    const vec2 border = float(picture.border) / size;
    const vec2 from = -border * vec2(glm::lessThanEqual(part.min, vec2(0)));
    const vec2 to = 1.f + border * vec2(glm::greaterThanEqual(part.max(), vec2(1)));
    const auto at = [&](float x, float y) { return glm::mix(glm::mix(a, b, y), glm::mix(d, c, y), x); };
    step.corners = {at(from.x, from.y), at(from.x, to.y), at(to.x, to.y), at(to.x, from.y)};
    const vec2 upperLeft(part.min.x + from.x * part.size.x, 1 - part.min.y - to.y * part.size.y);
    step.area = {vec2(picture.part.x, picture.part.y) + float(picture.border) + upperLeft * picture.size,
                 (to - from) * size};
}

static void Widen(Rect& area, vec2 point) {
    const vec2 min = glm::min(area.min, glm::floor(point)), max = glm::max(area.max(), glm::ceil(point));
    area = {min, max - min};
}

/// Finds the room that each group takes.
void Printer::MeasureGroups(Drawing& drawing) const {
    std::vector<Rect*> open;
    for (auto& step : drawing.steps) {
        if (step.kind == Step::Group) {
            step.area = {_size, -_size};
            open.push_back(&step.area);
        } else if (step.kind == Step::EndOfGroup) {
            const vec2 min = glm::max(open.back()->min, vec2(0)), max = glm::min(open.back()->max(), _size);
            step.area = *open.back() = {min, glm::max(max - min, vec2(0))};
            open.pop_back();
        }
        for (auto* area : open) {
            if (step.kind == Step::Image)
                for (const auto& corner : step.corners) Widen(*area, corner);
            for (const auto& corner : drawing.CornersOf(step)) Widen(*area, corner.at);
        }
    }
}

void Printer::Print(Drawing& drawing, Pictures& pictures, vec2 size) {
    _size = size;
    for (auto& step : drawing.steps)
        if (step.picture) {
            pictures.Finish(*step.picture);
            Place(step);
        }
    if (std::ranges::any_of(drawing.steps, [](const auto& step) { return step.kind == Step::Group; }))
        MeasureGroups(drawing);
    Clip({{}, size});
    SDL_SetRenderDrawBlendMode(_renderer, SDL_BLENDMODE_BLEND); // of triangles
    for (const auto& step : drawing.steps) {
        if (step.kind == Step::Image) Add(step);
        if (step.kind == Step::Triangles) Add(step.color, drawing.CornersOf(step));
        if (step.kind == Step::Clip) Clip(step.area);
        if (step.kind == Step::Group) BeginGroup(step.area);
        if (step.kind == Step::EndOfGroup) EndGroup(step.area, step.color.a);
    }
    Flush();
    drawing.steps.clear();
    drawing.corners.clear();
}

static SDL_Color Bytes(const Color& color) {
    const auto byte = [](float value) { return Uint8(Clamp01(value) * 255 + 0.5f); };
    return {byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
}

static Color Multiplied(const Color& color) {
    return {color.r * color.a, color.g * color.a, color.b * color.a, color.a};
}

void Printer::Use(SDL_Texture* sheet) {
    if (_sheet == sheet) return;
    Flush();
    _sheet = sheet;
}

void Printer::Add(const Step& step) {
    const auto* sheet = step.picture->part.sheet;
    if (!sheet) return; // it could not be drawn
    Use(sheet->texture);
    const vec2 whole(sheet->width, sheet->height);
    // SDL draws nothing at all when one of them lies the least bit outside.
    const vec2 from = glm::max(step.area.min / whole, vec2(0)), to = glm::min(step.area.max() / whole, vec2(1));
    const int first = _vertices.size();
    const auto color = Bytes(IsMultiplied(_sheet) ? Multiplied(step.color) : step.color);
    const SDL_FPoint texels[] = {{from.x, to.y}, {from.x, from.y}, {to.x, from.y}, {to.x, to.y}};
    for (int i = 0; i < 4; ++i)
        _vertices.push_back({{step.corners[i].x, _size.y - step.corners[i].y}, color, texels[i]});
    for (const int i : {0, 1, 2, 0, 2, 3}) _indices.push_back(first + i);
}

void Printer::Add(const Color& tint, std::span<const Corner> corners) {
    Use(nullptr);
    for (const auto& [at, color] : corners) {
        _indices.push_back(_vertices.size());
        _vertices.push_back({{at.x, _size.y - at.y}, Bytes(color.WithAlpha(color.a * tint.a)), {}});
    }
}

void Printer::Flush() {
    if (!_vertices.empty())
        SDL_RenderGeometry(_renderer, _sheet, _vertices.data(), _vertices.size(), _indices.data(), _indices.size());
    _vertices.clear(), _indices.clear();
}

SDL_Rect Printer::Flipped(const Rect& area) const {
    return {int(area.min.x), int(_size.y - area.max().y), int(area.size.x), int(area.size.y)};
}

void Printer::Clip(const Rect& area) {
    Flush();
    _clip = area;
    const auto pixels = Flipped(area);
    SDL_RenderSetClipRect(_renderer, &pixels);
}

// ---- groups are drawn on a layer of their own, which is then laid over the rest

void Printer::BeginGroup(const Rect& area) {
    Flush();
    const auto depth = _targets.size();
    if (depth == _layers.size()) _layers.push_back(nullptr);
    auto*& layer = _layers[depth];
    int width = 0, height = 0;
    if (layer) SDL_QueryTexture(layer, nullptr, nullptr, &width, &height);
    if (vec2(width, height) != _size) {
        SDL_DestroyTexture(layer);
        layer = MakeLayer(_renderer, _size.x, _size.y);
    }
    _targets.push_back(SDL_GetRenderTarget(_renderer));
    SDL_SetRenderTarget(_renderer, layer);
    const auto pixels = Flipped(area);
    SDL_SetRenderDrawBlendMode(_renderer, SDL_BLENDMODE_NONE);
    SDL_SetRenderDrawColor(_renderer, 0, 0, 0, 0);
    SDL_RenderFillRect(_renderer, &pixels);
    SDL_SetRenderDrawBlendMode(_renderer, SDL_BLENDMODE_BLEND);
    Clip(_clip);
}

void Printer::EndGroup(const Rect& area, float alpha) {
    Flush();
    auto* layer = SDL_GetRenderTarget(_renderer);
    SDL_SetRenderTarget(_renderer, _targets.back());
    _targets.pop_back();
    Clip(_clip);
    const auto pixels = Flipped(area);
    const Color shared = Color().WithAlpha(alpha);
    const auto color = Bytes(IsMultiplied(layer) ? Multiplied(shared) : shared);
    SDL_SetTextureColorMod(layer, color.r, color.g, color.b);
    SDL_SetTextureAlphaMod(layer, color.a);
    SDL_RenderCopy(_renderer, layer, &pixels, &pixels);
}

} // namespace Engine
