#include "engine/render/text/Fonts.h"
#include "common/errors/Errors.h"
#include <SDL2/SDL_ttf.h>
#include <algorithm>
#include <cmath>
#include <deque>
#include <filesystem>
#include <mutex>
#include <unordered_map>

namespace Engine::Fonts {

constexpr int EmojiPixels = 109; // the one size that the emoji font has

struct FontFile {
    const char* path;
    const char* script = nullptr; // for those whose letters join or change places
};
static constexpr FontFile files[] = {{"lato/Lato-Bold.ttf"},
                                     {"lato/Lato-Black.ttf"},
                                     {"noto/NotoColorEmoji.ttf"},
                                     {"noto/NotoSansSymbols2-Regular.ttf"},
                                     {"wqy/wqy-microhei.ttc"},
                                     {"noto/NotoSansDevanagari-Bold.ttf", "Deva"},
                                     {"noto/NotoSansThai-Bold.ttf", "Thai"},
                                     {"noto/NotoSansHebrew-Bold.ttf", "Hebr"},
                                     {"noto/NotoSansArabic-Bold.ttf", "Arab"}};

static std::string PathOf(Typeface face) { return std::string("/usr/share/fonts/truetype/") + files[int(face)].path; }
static int RoundedSize(float pixels) { return std::max(1L, std::lround(pixels)); }

/// Lends out open fonts. Each keeps one size, because changing it drops the glyphs that were hinted. Each is used by
/// one thread at a time, and a frame that measures a text does not wait for a worker that renders one.
class FontPool {
public:
    /// The font goes back with the last copy of the result.
    static std::shared_ptr<TTF_Font> Borrow(Typeface face, float pixels) {
        const Key key{face, face == Typeface::Emoji ? EmojiPixels : RoundedSize(pixels)};
        return {Get().Take(key), [key](TTF_Font* font) { Get().Return(key, font); }};
    }

    static FontPool& Get() {
        static auto& pool = *new FontPool; // never destroyed: workers may still run at exit
        return pool;
    }

    void CloseIdle() {
        const std::lock_guard lock(_mutex);
        for (const auto& [key, font] : _idle) TTF_CloseFont(font);
        _idle.clear();
    }

private:
    using Key = std::pair<Typeface, int>;

    TTF_Font* Take(Key key) {
        const std::lock_guard lock(_mutex);
        const auto found = std::ranges::find(_idle, key, &std::pair<Key, TTF_Font*>::first);
        if (found == _idle.end()) return Open(key.first, key.second);
        auto* font = found->second;
        _idle.erase(found);
        return font;
    }

    void Return(Key key, TTF_Font* font) {
        constexpr std::size_t MaxIdle = 64;
        const std::lock_guard lock(_mutex);
        _idle.emplace_front(key, font);
        if (_idle.size() > MaxIdle) TTF_CloseFont(_idle.back().second), _idle.pop_back();
    }

    TTF_Font* Open(Typeface face, int pixels) {
        if (!TTF_WasInit()) TTF_Init();
        const auto path = PathOf(face);
        auto& [data, size] = _files[int(face)];
        if (!data && face != Typeface::Emoji) data = SDL_LoadFile(path.c_str(), &size); // that one has 10 MB
        auto* font =
            data ? TTF_OpenFontRW(SDL_RWFromConstMem(data, size), true, pixels) : TTF_OpenFont(path.c_str(), pixels);
        if (!font) throw Common::Exception(TTF_GetError());
        if (const auto* script = files[int(face)].script) TTF_SetFontScriptName(font, script);
        if (IsRightToLeft(face)) TTF_SetFontDirection(font, TTF_DIRECTION_RTL);
        return font;
    }

    std::mutex _mutex;                           // also lets FreeType open and close one font at a time
    std::deque<std::pair<Key, TTF_Font*>> _idle; // the most recently used first
    std::pair<void*, std::size_t> _files[std::size(files)]{};
};

void CloseIdle() { FontPool::Get().CloseIdle(); }

Character CharacterAt(std::string_view text, std::size_t at) {
    const unsigned char lead = text[at];
    const int length = lead < 0x80 ? 1 : lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : 4;
    char32_t code = length == 1 ? lead : lead & (0x3F >> (length - 1));
    int read = 1;
    for (; read < length && at + read < text.size(); ++read) code = code << 6 | (text[at + read] & 0x3F);
    return {code, read};
}

Typeface TypefaceFor(char32_t character, Typeface preferred) {
    if (character <= '~' && preferred <= Typeface::Heavy) return preferred;
    const auto provides = [=](Typeface face) {
        return TTF_GlyphIsProvided32(FontPool::Borrow(face, EmojiPixels).get(), character) != 0;
    };
    if (provides(preferred)) return preferred;
    for (int face = int(Typeface::Emoji); face < std::ssize(files); ++face)
        if (std::filesystem::exists(PathOf(Typeface(face))) && provides(Typeface(face))) return Typeface(face);
    return Typeface::Symbols;
}

vec2 Measure(const std::string& text, Typeface face, float pixels) {
    int width = 0, height = 0;
    TTF_SizeUTF8(FontPool::Borrow(face, pixels).get(), text.c_str(), &width, &height);
    return vec2(width, height) * (face == Typeface::Emoji ? pixels * LineHeight / height : 1);
}

static std::shared_ptr<const SDL_Surface> RenderAnew(const std::string& text, Typeface face, float pixels) {
    // Surfaces share their format object. These references keep SDL from making and freeing it on different threads.
    [[maybe_unused]] static const SDL_PixelFormat* const formats[] = {SDL_AllocFormat(SDL_PIXELFORMAT_ARGB8888),
                                                                      SDL_AllocFormat(SDL_PIXELFORMAT_RGBA32)};
    auto* rendered = TTF_RenderUTF8_Blended(FontPool::Borrow(face, pixels).get(), text.c_str(), {255, 255, 255, 255});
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
