#include "engine/render/textures/Sprite.h"
#include "engine/render/textures/Rasterizer.h"
#include <utility>

namespace Engine {

// ---- shapes

/// The signed distance function of a layer's shape, in pixels; negative inside.
class ShapeSdf {
public:
    ShapeSdf(const Layer& layer, vec2 center, vec2 half, float unit)
        : _layer(layer), _center(center), _half(half), _radius(layer.radius * unit),
          _cos(std::cos(glm::radians(layer.angle))), _sin(std::sin(glm::radians(layer.angle))) {
        if (layer.shape == Layer::Shape::Box) _radius = std::min({_radius, half.x, half.y});
        for (vec2 point : layer.points) _points.push_back((point * 2.f - 1.f) * half);
    }

    /// Relative to the shape's centre, y upwards.
    vec2 ToLocal(float x, float y) const {
        const vec2 d(x - _center.x, _center.y - y);
        return {d.x * _cos + d.y * _sin, d.y * _cos - d.x * _sin};
    }
    bool rotated() const { return _sin != 0; }
    /// How much the distance may change from one pixel to the next.
    float MaxGradient() const {
        return _layer.shape == Layer::Shape::Box || _layer.shape == Layer::Shape::Polygon ? 1 : 2;
    }
    /// Whether it is the true distance also far from the edge.
    bool IsExact() const {
        return _layer.shape == Layer::Shape::Polygon || (_layer.shape == Layer::Shape::Box && _layer.taper == 1);
    }
    /// The pixels outside of which the distance is greater than `extent`.
    Rect Bounds(float extent) const {
        const vec2 local = LocalReach(extent), turn(std::abs(_cos), std::abs(_sin));
        const vec2 reach = vec2(glm::dot(local, turn), local.x * turn.y + local.y * turn.x) + 1.f;
        return {_center - reach, 2.f * reach};
    }
    float GradientPosition(vec2 p) const { return Clamp01(p.y / _half.y * 0.5f + 0.5f); }

    float Distance(vec2 p) const {
        switch (_layer.shape) {
        case Layer::Shape::Box: {
            const float narrow = 1 + (_layer.taper - 1) * SmoothStep(-_half.y, _half.y, p.y);
            const vec2 q = glm::abs(vec2(p.x / narrow, p.y)) - _half + _radius;
            const float out = glm::length(glm::max(q, vec2(0))) + std::min(std::max(q.x, q.y), 0.f) - _radius;
            return out * std::min(narrow, 1.f);
        }
        case Layer::Shape::Disc: {
            const float k = glm::length(p / _half);
            return k < 1e-4f ? -std::min(_half.x, _half.y) : (k - 1) * k / glm::length(p / (_half * _half));
        }
        case Layer::Shape::Glow:
            return (2 * glm::length(p / _half) - 1) * GlowBlur();
        case Layer::Shape::Hills: {
            const float w = p.x / _half.x * _layer.waves * 3 + _layer.phase;
            return p.y - _half.y * (1 - _layer.taper * (0.5f + 0.3f * std::sin(w) + 0.2f * std::sin(w * 2.3f + 1)));
        }
        case Layer::Shape::Polygon:
            return PolygonDistance(p) - _radius;
        }
        return 0;
    }
    /// A glow is a disc that is blurred from its middle to its edge.
    float GlowBlur() const { return std::min(_half.x, _half.y); }

private:
    vec2 LocalReach(float extent) const {
        constexpr float Unbounded = 1e6f;
        const float relativeExtent = extent / std::min(_half.x, _half.y);
        switch (_layer.shape) {
        case Layer::Shape::Box:
            return {(_half.x + extent) * std::max(_layer.taper, 1.f),
                    _half.y + extent / std::clamp(_layer.taper, 0.001f, 1.f)};
        case Layer::Shape::Disc:
            return _half * (1 + relativeExtent);
        case Layer::Shape::Glow:
            return _half * (1 + relativeExtent) / 2.f;
        case Layer::Shape::Polygon: {
            vec2 reach(0);
            for (const vec2 point : _points) reach = glm::max(reach, glm::abs(point));
            return reach + _radius + extent;
        }
        case Layer::Shape::Hills:
            break;
        }
        return vec2(Unbounded);
    }

    float PolygonDistance(vec2 p) const {
        if (_points.empty()) return 1e9f;
        float nearest = 1e18f, side = 1;
        for (std::size_t i = 0, j = _points.size() - 1; i < _points.size(); j = i++) {
            const vec2 edge = _points[j] - _points[i], to = p - _points[i];
            const vec2 offset = to - edge * Clamp01(glm::dot(to, edge) / glm::dot(edge, edge));
            nearest = std::min(nearest, glm::dot(offset, offset));
            const bool above = p.y >= _points[i].y, below = p.y < _points[j].y;
            const bool left = edge.x * to.y > edge.y * to.x;
            if (above == below && above == left) side = -side;
        }
        return side * std::sqrt(nearest);
    }

    const Layer& _layer;
    vec2 _center, _half;
    float _radius, _cos, _sin;
    std::vector<vec2> _points;
};

/// Fills the shape with a vertical gradient, blurring its edge by `blur` pixels to both sides. If `line` is given, it
/// draws only an inner stroke of that width.
static void Fill(Strip& to, const ShapeSdf& shape, vec2 shift, Color top, Color bottom, float blur, float line = 0) {
    constexpr int Block = 8;
    const float slack = shape.MaxGradient() * Block / 2 + 0.5f; // what the distance can change within half a block
    const float extent = std::max(blur, 0.5f);
    const vec4 upper = Premultiplied(top), lower = Premultiplied(bottom);
    const auto coverage = [&](float distance) {
        const float amount = blur > 0 ? 1 - SmoothStep(-blur, blur, distance) : Clamp01(0.5f - distance);
        return line > 0 ? amount * Clamp01(distance + line + 0.5f) : amount;
    };
    const Rect bounds = shape.Bounds(extent);
    const glm::ivec2 min = glm::max(bounds.min + vec2(shift.x, -shift.y), vec2(0, to.top));
    const glm::ivec2 max = glm::min(bounds.max() + vec2(shift.x, -shift.y), vec2(to.width, to.top + to.height));
    for (int y = min.y; y < max.y; ++y) {
        const auto local = [&](float x) { return shape.ToLocal(x - shift.x, y + 0.5f + shift.y); };
        vec4 color = glm::mix(lower, upper, shape.GradientPosition(local(0)));
        auto* row = &to.At(0, y);
        for (int start = min.x / Block * Block, end; start < max.x; start = end) {
            const float middle = shape.Distance(local(start + Block / 2));
            // How far the block lies beyond the painted area, and how far within its solid part.
            const float outside = std::max(middle, line > 0 ? -middle - line : middle) - extent - slack;
            const float inside = line > 0 ? 0 : -middle - extent - slack;
            const float alike = shape.IsExact() ? std::clamp(std::max(outside, inside), 0.f, float(to.width)) : 0;
            end = std::min(start + Block + int(alike), max.x);
            if (outside > 0) continue;
            for (int x = start; x < end; ++x) {
                if (shape.rotated()) color = glm::mix(lower, upper, shape.GradientPosition(local(x + 0.5f)));
                const vec4 source = inside > 0 ? color : color * coverage(shape.Distance(local(x + 0.5f)));
                row[x] = source + row[x] * (1 - source.a);
            }
        }
    }
}

static void RasterizeShape(Strip& to, const Layer& layer, const ShapeSdf& shape, float unit, int element) {
    if (layer.shadow.a > 0) Fill(to, shape, layer.shadowOffset * unit, layer.shadow, layer.shadow, layer.blur * unit);
    Layer::Colors colors{layer.top, layer.bottom.value_or(layer.top)};
    if (element >= 0 && element < int(layer.tints.size())) colors = layer.tints[element];
    Fill(to, shape, vec2(0), colors.top, colors.bottom, layer.shape == Layer::Shape::Glow ? shape.GlowBlur() : 0);
    if (layer.line > 0) Fill(to, shape, vec2(0), layer.stroke, layer.stroke, 0, layer.line * unit);
}

// ---- glyph layers

static GlyphBuffer RasterizeGlyph(const Layer& layer, vec2 center, float height, float unit) {
    const auto face = Fonts::TypefaceFor(Fonts::CharacterAt(layer.glyph).code, Fonts::Typeface::Heavy);
    const Fonts::Run text{layer.glyph, face};
    const vec2 size = Fonts::Measure(text, height) / Fonts::LineHeight;
    const float effectRadius =
        (layer.line + layer.blur + std::max(std::abs(layer.shadowOffset.x), std::abs(layer.shadowOffset.y))) * unit;
    const vec2 extent = glm::ceil((layer.angle == 0 ? size : vec2(glm::length(size))) / 2.f + effectRadius) + 2.f;
    GlyphBuffer glyph(center.x - extent.x, center.y - extent.y, 2 * extent.x, 2 * extent.y);
    glyph.Draw(text, height, center, size, layer.top, layer.bottom.value_or(layer.top), layer.angle, layer.mirror);
    if (layer.line > 0 || layer.shadow.a > 0) glyph.ComputeDistanceField(effectRadius, true);
    return glyph;
}

/// How far a layer extends beyond the sprite's rectangle, in pixels. Glows and hills are clipped to it.
static float Margin(const Layer& layer, vec2 pixels, float unit) {
    if (layer.glyph.empty() && (layer.shape == Layer::Shape::Glow || layer.shape == Layer::Shape::Hills)) return 0;
    const float rounding = layer.shape == Layer::Shape::Polygon ? layer.radius * unit : 0;
    const vec2 half = layer.glyph.empty() ? layer.size * pixels / 2.f + rounding : vec2(layer.size.y * pixels.y * 0.6f);
    const vec2 overhang = glm::abs(layer.at - 0.5f) * pixels + half - pixels / 2.f;
    const float shadow =
        layer.shadow.a > 0 ? layer.blur + std::max(std::abs(layer.shadowOffset.x), std::abs(layer.shadowOffset.y)) : 0;
    const float outset = -std::min({0.f, layer.inset.x, layer.inset.y, layer.inset.z, layer.inset.w});
    return std::max({0.f, overhang.x, overhang.y}) + (outset + shadow + (layer.glyph.empty() ? 0 : layer.line)) * unit;
}

/// Swaps left and right within the sprite's rectangle. Hills keep their waves.
static void Mirror(Layer& layer) {
    layer.at.x = 1 - layer.at.x;
    layer.angle = -layer.angle;
    layer.mirror = !layer.mirror;
    std::swap(layer.inset.x, layer.inset.z);
    for (auto& point : layer.points) point.x = 1 - point.x;
}

void Sprite::Loaded() {
    std::size_t count = 0;
    for (const auto& layer : layers) count += layer.sprite ? layer.sprite->layers.size() : 1;
    auto nested = std::exchange(layers, {});
    layers.reserve(count);
    for (auto& layer : nested) {
        if (!layer.sprite) {
            layers.push_back(std::move(layer));
            continue;
        }
        for (auto inner : layer.sprite->layers) {
            if (layer.mirror) Mirror(inner);
            const float scale = layer.size.x;
            inner.at = layer.at + (inner.at - 0.5f) * layer.size;
            inner.size *= layer.size;
            inner.inset *= scale, inner.shadowOffset *= scale;
            inner.radius *= scale, inner.line *= scale, inner.blur *= scale;
            layers.push_back(std::move(inner));
        }
    }
}

Raster Sprite::Rasterize(const RasterSize& rasterSize) const {
    const vec2 pixels = glm::max(glm::round(rasterSize.pixels), vec2(1));
    const float unit = designWidth > 0 ? pixels.x / designWidth : rasterSize.unit;
    float margin = 1; // keeps edges anti-aliased when the sprite is rotated
    for (const auto& layer : layers) margin = std::max(margin, Margin(layer, pixels, unit));
    const int border = clips ? 0 : std::ceil(margin);

    std::vector<std::function<void(Strip&)>> painters;
    for (const auto& layer : layers) {
        const vec2 low = (layer.at - layer.size * 0.5f) * pixels + vec2(layer.inset.x, layer.inset.y) * unit;
        const vec2 high = (layer.at + layer.size * 0.5f) * pixels - vec2(layer.inset.z, layer.inset.w) * unit;
        const vec2 half = glm::max(high - low, vec2(0.1f)) / 2.f;
        const vec2 center(border + low.x + half.x, border + pixels.y - low.y - half.y);
        if (layer.glyph.empty()) {
            painters.push_back([&, unit, shape = ShapeSdf(layer, center, half, unit)](Strip& to) {
                RasterizeShape(to, layer, shape, unit, rasterSize.element);
            });
        } else {
            const GlyphBuffer::Effects effects{layer.stroke, layer.shadow, layer.line * unit, layer.blur * unit,
                                               layer.shadowOffset * unit};
            painters.push_back([effects, glyph = RasterizeGlyph(layer, center, 2 * half.y, unit)](Strip& to) {
                glyph.Composite(to, effects);
            });
        }
    }
    return {RasterizeInStrips(pixels.x + 2 * border, pixels.y + 2 * border,
                              [&](Strip& to) {
                                  for (const auto& paint : painters) paint(to);
                              }),
            border};
}

} // namespace Engine
