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

/// A font file, opened for one thread, so that a frame that measures a text never waits for a worker that renders one.
class OpenFont {
public:
    ~OpenFont() {
        const std::lock_guard lock(_libraryMutex);
        if (_font) TTF_CloseFont(_font);
    }
    /// Keeps the previous size if `pixels` is 0.
    TTF_Font* At(Typeface face, int pixels) {
        if (face == Typeface::Emoji || (pixels == 0 && !_font)) pixels = EmojiPixels;
        if (!_font) {
            const std::lock_guard lock(_libraryMutex);
            if (!TTF_WasInit()) TTF_Init();
            _font = TTF_OpenFont((std::string("/usr/share/fonts/truetype/") + files[int(face)]).c_str(), _pixels = pixels);
            if (!_font) throw Common::Exception(TTF_GetError());
        }
        if (pixels > 0 && _pixels != pixels) TTF_SetFontSize(_font, _pixels = pixels);
        return _font;
    }

private:
    static inline std::mutex _libraryMutex; // FreeType opens and closes one font at a time
    TTF_Font* _font = nullptr;
    int _pixels = 0;
};

static TTF_Font* Open(Typeface face, int pixels = 0) {
    thread_local OpenFont fonts[std::size(files)];
    return fonts[int(face)].At(face, pixels);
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
    for (auto face : {preferred, Typeface::Emoji})
        if (TTF_GlyphIsProvided32(Open(face), character)) return face;
    return Typeface::Symbols;
}

vec2 Measure(const std::string& text, Typeface face, float pixels) {
    int width = 0, height = 0;
    TTF_SizeUTF8(Open(face, RoundedSize(pixels)), text.c_str(), &width, &height);
    return vec2(width, height) * (face == Typeface::Emoji ? pixels * LineHeight / height : 1);
}

static std::shared_ptr<const SDL_Surface> RenderAnew(const std::string& text, Typeface face, float pixels) {
    auto* rendered = TTF_RenderUTF8_Blended(Open(face, RoundedSize(pixels)), text.c_str(), {255, 255, 255, 255});
    if (!rendered) throw Common::Exception(TTF_GetError());
    const std::shared_ptr<const SDL_Surface> result(SDL_ConvertSurfaceFormat(rendered, SDL_PIXELFORMAT_RGBA32, 0),
                                                    SDL_FreeSurface);
    SDL_FreeSurface(rendered);
    return result;
}

std::shared_ptr<const SDL_Surface> Render(const std::string& text, Typeface face, float pixels) {
    if (face != Typeface::Emoji) return RenderAnew(text, face, pixels);
    static std::mutex mutex;
    static std::unordered_map<std::string, std::shared_ptr<const SDL_Surface>> emoji; // cached: decoding is slow
    const std::lock_guard lock(mutex);
    auto& cached = emoji[text];
    return cached ? cached : cached = RenderAnew(text, face, pixels);
}

} // namespace Engine::Fonts
