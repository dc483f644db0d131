#include "client/foundation/text/TextFormat.h"
#include <algorithm>
#include <cmath>
#include <fmt/format.h>

namespace Korvane::Client {

std::string FormatText(std::string_view format, std::initializer_list<std::string_view> arguments) {
    std::string text;
    for (std::size_t i = 0; i < format.size(); ++i) {
        const bool isPlaceholder = format[i] == '{' && i + 2 < format.size() && format[i + 2] == '}' &&
                                   std::size_t(format[i + 1] - '0') < arguments.size();
        if (isPlaceholder) {
            text += arguments.begin()[format[i + 1] - '0'];
            i += 2;
        } else {
            text += format[i];
        }
    }
    return text;
}

static bool UsesDecimalComma(std::string_view locale) {
    static constexpr std::string_view Languages[] = {"af", "az", "be", "bg", "bs", "ca", "cs", "da", "de", "el", "es",
                                                     "et", "eu", "fi", "fr", "gl", "hr", "hu", "hy", "id", "is", "it",
                                                     "ka", "kk", "lt", "lv", "mk", "nb", "nl", "nn", "no", "pl", "pt",
                                                     "ro", "ru", "sk", "sl", "sq", "sr", "sv", "tr", "uk", "uz", "vi"};
    static constexpr std::string_view Exceptions[] = {"de-CH", "de-LI", "es-MX", "es-US", "it-CH"};
    return std::ranges::count(Languages, locale.substr(0, locale.find('-'))) && !std::ranges::count(Exceptions, locale);
}

std::string FormatDecimal(double value, int decimals, std::string_view locale) {
    const double scale = std::pow(10, decimals);
    auto text = fmt::format("{}", std::round(value * scale) / scale);
    if (UsesDecimalComma(locale)) std::ranges::replace(text, '.', ',');
    return text;
}

} // namespace Korvane::Client
