#include "engine/render/Atlas.h"
#include "common/errors/Errors.h"
#include <SDL2/SDL_render.h>
#include <algorithm>

namespace Engine {

static SheetPart TakeFrom(Sheet& sheet, int width, int height) {
    constexpr int Step = 16;
    const int rowHeight = std::min((height + Step - 1) / Step * Step, sheet.height);
    for (auto& row : sheet.rows)
        for (auto& span : row.free)
            if (row.height == rowHeight && span.width >= width) {
                span.x += width, span.width -= width, ++sheet.parts;
                return {&sheet, span.x - width, row.y, width};
            }
    if (width > sheet.width || sheet.bottom + rowHeight > sheet.height) return {};
    sheet.rows.push_back({sheet.bottom, rowHeight, {{width, sheet.width - width}}});
    sheet.bottom += rowHeight, ++sheet.parts;
    return {&sheet, 0, sheet.bottom - rowHeight, width};
}

static SDL_Texture* MakeTexture(SDL_Renderer* renderer, int width, int height, SDL_TextureAccess access) {
    auto* texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, access, width, height);
    if (!texture) throw Common::Exception(SDL_GetError());
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    return texture;
}

SheetPart Atlas::Take(int width, int height, bool alone) {
    constexpr int Side = 2048;
    alone |= std::max(width, height) > Side / 2;
    if (!alone)
        for (auto& sheet : _sheets)
            if (const auto part = TakeFrom(sheet, width, height); part.sheet) return part;
    const int w = alone ? width : Side, h = alone ? height : Side;
    return TakeFrom(_sheets.emplace_back(MakeTexture(_renderer, w, h, SDL_TEXTUREACCESS_STATIC), w, h), width, height);
}

SheetPart Atlas::TakeLayer(int width, int height) {
    return TakeFrom(_sheets.emplace_back(MakeLayer(_renderer, width, height), width, height), width, height);
}

void Atlas::GiveBack(const SheetPart& part) {
    auto& sheet = *part.sheet;
    if (--sheet.parts == 0) {
        SDL_DestroyTexture(sheet.texture);
        _sheets.remove_if([&](const auto& each) { return &each == &sheet; });
        return;
    }
    auto& free = std::ranges::find(sheet.rows, part.y, &Sheet::Row::y)->free;
    auto span = free.insert(std::ranges::find_if(free, [&](const auto& each) { return each.x > part.x; }),
                            {part.x, part.width});
    if (auto next = span + 1; next != free.end() && span->x + span->width == next->x) {
        span->width += next->width;
        free.erase(next);
    }
    if (span != free.begin() && span[-1].x + span[-1].width == span->x) {
        span[-1].width += span->width;
        free.erase(span);
    }
}

Atlas::~Atlas() {
    for (auto& sheet : _sheets) SDL_DestroyTexture(sheet.texture);
}

SDL_Texture* MakeLayer(SDL_Renderer* renderer, int width, int height) {
    auto* layer = MakeTexture(renderer, width, height, SDL_TEXTUREACCESS_TARGET);
    SDL_SetTextureBlendMode(layer,
                            SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA,
                                                       SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
                                                       SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD));
    return layer;
}

bool IsMultiplied(SDL_Texture* texture) {
    SDL_BlendMode mode;
    return SDL_GetTextureBlendMode(texture, &mode) == 0 && mode != SDL_BLENDMODE_BLEND;
}

} // namespace Engine
