#include "engine/render/text/Fonts.h"
#include "common/errors/Errors.h"
#include <SDL2/SDL_ttf.h>
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <deque>
#include <fontconfig/fontconfig.h>
#include <mutex>
#include <unordered_map>

namespace Engine::Fonts {

constexpr int EmojiPixels = 109; // the one size that the emoji font has

struct Font {
    const char* name;             // with the language that the next best font must have as well
    const char* script = nullptr; // for those whose letters join or change places
};
static constexpr Font fonts[] = {{"Lato:bold"},
                                 {"Lato:black"},
                                 {"Noto Color Emoji"},
                                 {"Noto Sans Symbols 2"},
                                 {"WenQuanYi Micro Hei:lang=zh-cn"},
                                 {"Noto Sans Devanagari:bold:lang=hi", "Deva"},
                                 {"Noto Sans Thai:bold:lang=th", "Thai"},
                                 {"Noto Sans Hebrew:bold:lang=he", "Hebr"},
                                 {"Noto Sans Arabic:bold:lang=ar", "Arab"}};

struct FontFile {
    std::string path;
    int index = 0; // one file can hold several fonts
    void* data = nullptr;
    std::size_t size = 0;
};

/// The font as the system has it, or else the one that is most like it.
static FontFile Find(Typeface face) {
    using Pattern = std::unique_ptr<FcPattern, void (*)(FcPattern*)>;
    const Pattern wanted(FcNameParse(reinterpret_cast<const FcChar8*>(fonts[int(face)].name)), FcPatternDestroy);
    FcConfigSubstitute(nullptr, wanted.get(), FcMatchPattern);
    FcDefaultSubstitute(wanted.get());
    FcResult result;
    const Pattern found(FcFontMatch(nullptr, wanted.get(), &result), FcPatternDestroy);
    const auto read = [&](const char* property) {
        FcChar8* text = nullptr;
        const bool exists = found && FcPatternGetString(found.get(), property, 0, &text) == FcResultMatch;
        return std::string(exists ? reinterpret_cast<const char*>(text) : "");
    };
    FontFile file{read(FC_FILE)};
    if (file.path.empty()) throw Common::Exception("No font is installed. The game's own is Lato.");
    FcPatternGetInteger(found.get(), FC_INDEX, 0, &file.index);
    if (const auto family = read(FC_FAMILY); face == Typeface::Bold && family != "Lato")
        std::fprintf(stderr, "The font Lato is not installed, so %s takes its place.\n", family.c_str());
    return file;
}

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
        auto& [path, index, data, size] = _files[int(face)];
        if (path.empty()) _files[int(face)] = Find(face);
        if (!data && face != Typeface::Emoji) data = SDL_LoadFile(path.c_str(), &size); // that one has 10 MB
        auto* file = data ? SDL_RWFromConstMem(data, size) : SDL_RWFromFile(path.c_str(), "rb");
        auto* font = TTF_OpenFontIndexRW(file, true, pixels, index);
        if (!font) throw Common::Exception(TTF_GetError());
        if (const auto* script = fonts[int(face)].script) TTF_SetFontScriptName(font, script);
        if (IsRightToLeft(face)) TTF_SetFontDirection(font, TTF_DIRECTION_RTL);
        return font;
    }

    std::mutex _mutex;                           // also lets FreeType open and close one font at a time
    std::deque<std::pair<Key, TTF_Font*>> _idle; // the most recently used first
    FontFile _files[std::size(fonts)];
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
    for (int face = int(Typeface::Emoji); face < std::ssize(fonts); ++face)
        if (provides(Typeface(face))) return Typeface(face);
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
