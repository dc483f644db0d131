#include "engine/render/text/Fonts.h"
#include "common/errors/Errors.h"
#include <SDL2/SDL_ttf.h>
#include <cmath>
#include <mutex>
#include <unordered_map>

namespace Engine::Fonts {

constexpr int EmojiPixels = 109; // the one size that the emoji font has

static const char* const files[] = {"lato/Lato-Bold.ttf", "lato/Lato-Black.ttf", "noto/NotoSansSymbols2-Regular.ttf",
                                    "noto/NotoColorEmoji.ttf"};
static std::mutex mutex; // SDL_ttf is not thread-safe

/// Keeps the font's previous size if `pixels` is 0.
static TTF_Font* Open(Typeface face, int pixels = 0) {
    struct OpenFont {
        TTF_Font* font = nullptr;
        int pixels = 0;
    };
    static OpenFont opened[std::size(files)];
    auto& [font, size] = opened[int(face)];
    if (face == Typeface::Emoji || (pixels == 0 && size == 0)) pixels = EmojiPixels;
    if (!font) {
        if (!TTF_WasInit()) TTF_Init();
        font = TTF_OpenFont((std::string("/usr/share/fonts/truetype/") + files[int(face)]).c_str(), size = pixels);
        if (!font) throw Common::Exception(TTF_GetError());
    }
    if (pixels > 0 && size != pixels) TTF_SetFontSize(font, size = pixels);
    return font;
}

static int RoundedSize(float pixels) { return std::max(1L, std::lround(pixels)); }

Character CharacterAt(std::string_view text, std::size_t at) {
    const unsigned char lead = text[at];
    const int length = lead < 0x80 ? 1 : lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : 4;
    char32_t code = length == 1 ? lead : lead & (0x3F >> (length - 1));
    int read = 1;
    for (; read < length && at + read < text.size(); ++read) code = code << 6 | (text[at + read] & 0x3F);
    return {code, read};
}

Typeface TypefaceFor(char32_t character, Typeface preferred) {
    std::lock_guard lock(mutex);
    for (auto face : {preferred, Typeface::Emoji})
        if (TTF_GlyphIsProvided32(Open(face), character)) return face;
    return Typeface::Symbols;
}

vec2 Measure(const std::string& text, Typeface face, float pixels) {
    std::lock_guard lock(mutex);
    int width = 0, height = 0;
    TTF_SizeUTF8(Open(face, RoundedSize(pixels)), text.c_str(), &width, &height);
    return vec2(width, height) * (face == Typeface::Emoji ? pixels * LineHeight / height : 1);
}

std::shared_ptr<const SDL_Surface> Render(const std::string& text, Typeface face, float pixels) {
    std::lock_guard lock(mutex);
    static std::unordered_map<std::string, std::shared_ptr<const SDL_Surface>> emoji; // cached: decoding is slow
    if (face == Typeface::Emoji)
        if (const auto cached = emoji.find(text); cached != emoji.end()) return cached->second;
    auto* rendered = TTF_RenderUTF8_Blended(Open(face, RoundedSize(pixels)), text.c_str(), {255, 255, 255, 255});
    if (!rendered) throw Common::Exception(TTF_GetError());
    const std::shared_ptr<const SDL_Surface> result(SDL_ConvertSurfaceFormat(rendered, SDL_PIXELFORMAT_RGBA32, 0),
                                                    SDL_FreeSurface);
    SDL_FreeSurface(rendered);
    return face == Typeface::Emoji ? emoji[text] = result : result;
}

} // namespace Engine::Fonts
