#include "engine/render/cache/PreparedRaster.h"
#include "engine/render/View.h"
#include <algorithm>
#include <cstring>

namespace Engine {

/// In place, because fresh memory costs more than moving the rows.
static void Crop(Bitmap& bitmap, glm::ivec2 corner, glm::ivec2 size) {
    if (size == glm::ivec2(bitmap.width, bitmap.height)) return;
    for (int y = 0; y < size.y; ++y)
        std::memmove(&bitmap.pixels[y * size.x], &bitmap.pixels[(corner.y + y) * bitmap.width + corner.x],
                     size.x * sizeof bitmap.pixels[0]);
    bitmap.width = size.x, bitmap.height = size.y;
    bitmap.pixels.resize(size.x * size.y);
}

static Bitmap HalfSize(const Bitmap& from) {
    Bitmap to(std::max(from.width / 2, 1), std::max(from.height / 2, 1));
    const auto at = [&](int x, int y) {
        return from.pixels[std::min(y, from.height - 1) * from.width + std::min(x, from.width - 1)];
    };
    const auto average = [](std::uint32_t a, std::uint32_t b) { return (a & b) + ((a ^ b) >> 1 & 0x7F7F7F7F); };
    for (int y = 0; y < to.height; ++y)
        for (int x = 0; x < to.width; ++x)
            to.pixels[y * to.width + x] = average(average(at(2 * x, 2 * y), at(2 * x + 1, 2 * y)),
                                                  average(at(2 * x, 2 * y + 1), at(2 * x + 1, 2 * y + 1)));
    return to;
}

/// About the largest opaque rectangle that touches the middle column. Small bitmaps hide too little to look for one.
static Rect FindOpaqueCore(const Bitmap& bitmap) {
    if (bitmap.pixels.size() < 128 * 128) return {};
    const auto isTranslucent = [](std::uint32_t pixel) { return pixel >> 24 != 255; };
    std::vector<std::pair<int, int>> runs; // for each row, the opaque pixels on both sides of the middle
    for (int y = 0; y < bitmap.height; ++y) {
        const auto row = std::span(bitmap.pixels).subspan(y * bitmap.width, bitmap.width);
        const auto middle = row.begin() + bitmap.width / 2;
        runs.emplace_back(std::find_if(std::reverse_iterator(middle), row.rend(), isTranslucent).base() - row.begin(),
                          std::find_if(middle, row.end(), isTranslucent) - row.begin());
    }
    Rect core;
    for (int bottom = 0; bottom < bitmap.height; bottom += 2)
        for (int top = bottom, left = 0, right = bitmap.width; top < bitmap.height && left < right; ++top) {
            left = std::max(left, runs[top].first), right = std::min(right, runs[top].second);
            const vec2 size(right - left, top + 1 - bottom);
            if (size.x * size.y > core.size.x * core.size.y) core = {vec2(left, bottom), size};
        }
    return core;
}

static std::optional<Color> FindFill(const Bitmap& bitmap, const RasterLayout& layout) {
    if (layout.visible != Rect{vec2(layout.border), layout.size()} || bitmap.pixels.empty()) return {};
    const glm::ivec2 min(layout.visible.min), max(layout.visible.max());
    const auto first = bitmap.pixels[min.y * bitmap.width + min.x];
    for (int y = min.y; y < max.y; ++y)
        if (std::ranges::count(std::span(bitmap.pixels).subspan(y * bitmap.width + min.x, max.x - min.x), first) !=
            max.x - min.x)
            return {};
    const float alpha = first >> 24;
    if (alpha == 0) return {};
    return Color{(first & 255) / alpha, (first >> 8 & 255) / alpha, (first >> 16 & 255) / alpha, alpha / 255};
}

static RasterLayout Analyze(const Bitmap& bitmap, float border) {
    RasterLayout layout{{bitmap.width, bitmap.height}, border, {}, true};
    const int inset = int(border);
    vec2 min = layout.bitmapSize, max(0);
    for (int y = 0; y < bitmap.height; ++y) {
        const auto row = std::span(bitmap.pixels).subspan(y * bitmap.width, bitmap.width);
        const auto isVisible = [](std::uint32_t pixel) { return pixel != 0; };
        if (const auto first = std::ranges::find_if(row, isVisible); first != row.end()) {
            const auto last = std::find_if(row.rbegin(), row.rend(), isVisible).base();
            min = glm::min(min, vec2(first - row.begin(), y)), max = glm::max(max, vec2(last - row.begin(), y + 1));
        }
        if (layout.opaque && y >= inset && y < bitmap.height - inset)
            layout.opaque = std::ranges::all_of(row.subspan(inset, bitmap.width - 2 * inset),
                                                [](std::uint32_t pixel) { return pixel >> 24 == 255; });
    }
    layout.visible = {min, glm::max(max - min, vec2(0))};
    layout.core = FindOpaqueCore(bitmap);
    layout.fill = FindFill(bitmap, layout);
    return layout;
}

PreparedRaster PrepareRaster(const Texture& texture, const RasterSize& rasterSize, int maxSize) {
    auto [bitmap, wholeBorder] = texture.Rasterize(rasterSize);
    if (rasterSize.standalone && wholeBorder > 0) {
        Crop(bitmap, glm::ivec2(wholeBorder), glm::ivec2(bitmap.width, bitmap.height) - 2 * wholeBorder);
        wholeBorder = 0;
    }
    float border = wholeBorder;
    while (std::max(bitmap.width, bitmap.height) > maxSize) bitmap = HalfSize(bitmap), border /= 2;
    auto layout = Analyze(bitmap, border);
    layout.stored = {vec2(0), layout.bitmapSize};
    if (!rasterSize.standalone) { // a rim of transparent pixels stays, to which sampling is clamped
        layout.stored = Intersection(layout.stored, {layout.visible.min - 1.f, layout.visible.size + 2.f});
        Crop(bitmap, layout.stored.min, layout.stored.size);
    }
    std::vector<Bitmap> mipmaps;
    if (texture.resolution.x > 0)
        for (const auto* last = &bitmap; last->pixels.size() > 1;) last = &mipmaps.emplace_back(HalfSize(*last));
    return {std::move(bitmap), layout, std::move(mipmaps)};
}

void PreparedRaster::UploadTo(Gl::Texture& texture, glm::ivec2 corner) && {
    texture.Upload(std::move(bitmap), corner);
    for (int level = 0; auto& mipmap : mipmaps) texture.Upload(std::move(mipmap), {0, 0}, ++level);
}

} // namespace Engine
