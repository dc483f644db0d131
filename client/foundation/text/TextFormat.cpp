#include "client/foundation/text/TextFormat.h"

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

} // namespace Korvane::Client
