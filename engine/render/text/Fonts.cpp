#include "engine/render/text/Fonts.h"
#include "common/errors/Errors.h"
#include <SDL2/SDL_ttf.h>
#include <algorithm>
#include <boost/interprocess/file_mapping.hpp>
#include <boost/interprocess/mapped_region.hpp>
#include <cmath>
#include <cstdio>
#include <deque>
#include <fontconfig/fontconfig.h>
#include <harfbuzz/hb.h>
#include <mutex>
#include <span>
#include <unordered_map>

namespace Engine::Fonts {

constexpr int EmojiPixels = 109; // the one size that the emoji font has

struct Font {
    std::string family, path;
    int index = 0; // one file can hold several fonts
    bool isEmoji = false;
    const FcCharSet* characters = nullptr;
    std::shared_ptr<const boost::interprocess::mapped_region> data; // mapped once, because some files have 10 MB
    bool Has(char32_t character) const { return FcCharSetHasChar(characters, character); }
};

/// The system's fonts, the one that is most like the named first. Those that add no character are left out.
static std::vector<Font> Find(const char* name) {
    auto* wanted = FcNameParse(reinterpret_cast<const FcChar8*>(name));
    FcConfigSubstitute(nullptr, wanted, FcMatchPattern);
    FcDefaultSubstitute(wanted);
    FcResult result;
    auto* found = FcFontSort(nullptr, wanted, true, nullptr, &result);
    std::vector<Font> fonts;
    for (auto* pattern : std::span(found->fonts, found->nfont)) {
        FcChar8 *family = nullptr, *path = nullptr;
        FcCharSet* characters = nullptr;
        FcBool hasColors = false;
        Font font;
        FcPatternGetString(pattern, FC_FAMILY, 0, &family);
        FcPatternGetString(pattern, FC_FILE, 0, &path);
        FcPatternGetInteger(pattern, FC_INDEX, 0, &font.index);
        FcPatternGetBool(pattern, FC_COLOR, 0, &hasColors);
        FcPatternGetCharSet(pattern, FC_CHARSET, 0, &characters);
        if (!family || !path || !characters) continue;
        font.family = reinterpret_cast<char*>(family);
        font.path = reinterpret_cast<char*>(path);
        font.isEmoji = hasColors;
        font.characters = FcCharSetCopy(characters);
        fonts.push_back(font);
    }
    FcFontSetDestroy(found);
    FcPatternDestroy(wanted);
    return fonts;
}

// ---- characters

Character CharacterAt(std::string_view text, std::size_t at) {
    const unsigned char lead = text[at];
    const int length = lead < 0xC0 ? 1 : lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : 4;
    char32_t code = length == 1 ? lead : lead & (0x3F >> (length - 1));
    int read = 1;
    for (; read < length && at + read < text.size() && (text[at + read] & 0xC0) == 0x80; ++read)
        code = code << 6 | (text[at + read] & 0x3F);
    return {code, read};
}

bool IsMark(char32_t character) {
    switch (hb_unicode_general_category(hb_unicode_funcs_get_default(), character)) {
    case HB_UNICODE_GENERAL_CATEGORY_FORMAT: // such as joiners
    case HB_UNICODE_GENERAL_CATEGORY_SPACING_MARK:
    case HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK:
    case HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK:
        return true;
    default:
        return character >= 0x1F3FB && character <= 0x1F3FF; // skin tones
    }
}

/// The script decides how letters join and change places. Digits, spaces and marks have none of their own.
static hb_script_t ScriptOf(std::string_view text) {
    auto script = HB_SCRIPT_COMMON;
    while (!text.empty() && (script == HB_SCRIPT_COMMON || script == HB_SCRIPT_INHERITED)) {
        const auto [code, length] = CharacterAt(text);
        script = hb_unicode_script(hb_unicode_funcs_get_default(), code);
        text.remove_prefix(length);
    }
    return script;
}

// ---- fonts

static int RoundedSize(float pixels) { return std::max(1L, std::lround(pixels)); }

/// Lends out open fonts. Each keeps one size, because changing it drops the glyphs that were hinted. Each is used by
/// one thread at a time, and a frame that measures a text does not wait for a worker that renders one.
class FontPool {
public:
    /// The font goes back with the last copy of the result.
    static std::shared_ptr<TTF_Font> Borrow(const Run& run, float pixels) {
        const Key key{run.face, IsEmoji(run.face) ? EmojiPixels : RoundedSize(pixels)};
        const std::shared_ptr<TTF_Font> font(Get().Take(key), [key](TTF_Font* font) { Get().Return(key, font); });
        char script[5]{};
        hb_tag_to_string(hb_script_to_iso15924_tag(ScriptOf(run.text)), script);
        TTF_SetFontScriptName(font.get(), script);
        TTF_SetFontDirection(font.get(), run.level % 2 == 1 ? TTF_DIRECTION_RTL : TTF_DIRECTION_LTR);
        return font;
    }

    static FontPool& Get() {
        static auto& pool = *new FontPool; // never destroyed: workers may still run at exit
        return pool;
    }

    const std::vector<Font>& fonts() const { return _fonts; }

    void CloseIdle() {
        const std::lock_guard lock(_mutex);
        for (const auto& [key, font] : _idle) TTF_CloseFont(font);
        _idle.clear();
    }

private:
    using Key = std::pair<Typeface, int>;

    FontPool() {
        for (const char* own : {"Lato:bold", "Lato:black"}) {
            const auto found = Find(own);
            const auto latin = std::ranges::find_if(found, [](const auto& font) { return font.Has('a'); });
            if (latin == found.end())
                throw Common::Exception("No font with Latin letters is installed. The game's own is Lato.");
            _fonts.push_back(*latin);
        }
        if (const auto& family = _fonts[0].family; family != "Lato")
            std::fprintf(stderr, "The font Lato is not installed, so %s takes its place.\n", family.c_str());
        const auto others = Find("Noto Color Emoji,Noto Sans Symbols 2,WenQuanYi Micro Hei,Noto Sans Hebrew,"
                                 "Noto Sans Arabic:bold");
        _fonts.insert(_fonts.end(), others.begin(), others.end());
    }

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
        auto& from = _fonts[int(face)];
        if (!from.data) {
            const boost::interprocess::file_mapping file(from.path.c_str(), boost::interprocess::read_only);
            from.data = std::make_shared<boost::interprocess::mapped_region>(file, boost::interprocess::read_only);
        }
        auto* file = SDL_RWFromConstMem(from.data->get_address(), from.data->get_size());
        auto* font = TTF_OpenFontIndexRW(file, true, pixels, from.index);
        if (!font) throw Common::Exception(TTF_GetError());
        return font;
    }

    std::mutex _mutex;                           // also lets FreeType open and close one font at a time
    std::deque<std::pair<Key, TTF_Font*>> _idle; // the most recently used first
    std::vector<Font> _fonts;
};

void CloseIdle() { FontPool::Get().CloseIdle(); }

bool IsEmoji(Typeface face) { return FontPool::Get().fonts()[int(face)].isEmoji; }

Typeface TypefaceFor(char32_t character, Typeface preferred) {
    const auto& fonts = FontPool::Get().fonts();
    if (fonts[int(preferred)].Has(character)) return preferred;
    const auto others = fonts.begin() + int(Typeface::Others);
    const auto found = std::find_if(others, fonts.end(), [=](const auto& font) { return font.Has(character); });
    return found == fonts.end() ? preferred : Typeface(found - fonts.begin());
}

vec2 Measure(const Run& run, float pixels) {
    int width = 0, height = 0;
    TTF_SizeUTF8(FontPool::Borrow(run, pixels).get(), run.text.c_str(), &width, &height);
    return vec2(width, height) * (IsEmoji(run.face) ? pixels * LineHeight / height : 1);
}

float Rise(Typeface face, float pixels) {
    if (face < Typeface::Others || IsEmoji(face)) return 0;
    const auto baseline = [=](Typeface of) {
        const auto font = FontPool::Borrow({"", of}, pixels);
        return TTF_FontAscent(font.get()) - TTF_FontHeight(font.get()) / 2.f;
    };
    return baseline(face) - baseline(Typeface::Bold);
}

static std::shared_ptr<const SDL_Surface> RenderAnew(const Run& run, float pixels) {
    // Surfaces share their format object. These references keep SDL from making and freeing it on different threads.
    [[maybe_unused]] static const SDL_PixelFormat* const formats[] = {SDL_AllocFormat(SDL_PIXELFORMAT_ARGB8888),
                                                                      SDL_AllocFormat(SDL_PIXELFORMAT_RGBA32)};
    auto* rendered =
        TTF_RenderUTF8_Blended(FontPool::Borrow(run, pixels).get(), run.text.c_str(), {255, 255, 255, 255});
    if (!rendered) throw Common::Exception(TTF_GetError());
    const std::shared_ptr<const SDL_Surface> result(SDL_ConvertSurfaceFormat(rendered, SDL_PIXELFORMAT_RGBA32, 0),
                                                    SDL_FreeSurface);
    SDL_FreeSurface(rendered);
    return result;
}

std::shared_ptr<const SDL_Surface> Render(const Run& run, float pixels) {
    if (!IsEmoji(run.face)) return RenderAnew(run, pixels);
    static std::mutex mutex;
    static std::unordered_map<std::string, std::shared_ptr<const SDL_Surface>> emoji; // cached: decoding is slow
    const std::lock_guard lock(mutex);
    auto& cached = emoji[run.text];
    return cached ? cached : cached = RenderAnew(run, pixels);
}

} // namespace Engine::Fonts
