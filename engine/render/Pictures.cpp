#include "engine/render/Pictures.h"
#include "common/errors/Errors.h"
#include <SDL2/SDL_image.h>
#include <cmath>

namespace Engine {

using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;

/// Wraps the pixels in an SDL surface without copying them.
static Surface SurfaceOf(const Texture& picture) {
    return {SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint32_t*>(picture.pixels().data()), picture.width(),
                                               picture.height(), 32, picture.width() * 4, SDL_PIXELFORMAT_RGB888),
            SDL_FreeSurface};
}

void SavePng(const Texture& picture, const std::string& file) {
    if (IMG_SavePNG(SurfaceOf(picture).get(), file.c_str()) != 0)
        throw Common::Exception("The picture " + file + " could not be written: " + SDL_GetError());
}

Texture ContactSheet(std::span<const Texture> pictures) {
    constexpr int MaxWidth = 2000, Gap = 4;
    if (pictures.empty()) throw Common::ArgumentException("pictures");
    const int count = pictures.size(), columns = std::ceil(std::sqrt(count)), rows = (count + columns - 1) / columns;
    const int width = std::min(pictures[0].width(), MaxWidth / columns - Gap);
    const int height = std::max(1, pictures[0].height() * width / pictures[0].width());
    Texture sheet(columns * (width + Gap) - Gap, rows * (height + Gap) - Gap);
    for (int i = 0; i < count; ++i) {
        SDL_Rect cell{i % columns * (width + Gap), i / columns * (height + Gap), width, height};
        SDL_SoftStretchLinear(SurfaceOf(pictures[i]).get(), nullptr, SurfaceOf(sheet).get(), &cell);
    }
    return sheet;
}

} // namespace Engine
