#include "sandbox/server/Endpoint.h"

namespace Korvane::Sandbox {

/// The value as JSON would write it. Only what is written like a whole number is one: " 5" stays a text.
static json::value ToValue(const std::optional<std::string>& text) {
    if (!text) return nullptr;
    json::error_code error;
    const auto number = json::parse(*text, error);
    return !error && number.is_int64() && json::serialize(number) == *text ? number : json::value(*text);
}

void Arguments::Read(const std::function<void(const json::value&)>& read, bool isNeeded) {
    const bool isBody = _next == _values.size();
    try {
        if (isBody) return ParseOnce(_body, read);
        const auto& [name, text] = _values[_next++];
        if (isNeeded && !text) throw Missing(name);
        read(ToValue(text));
    } catch (const ContentError& error) {
        if (!isBody) throw Malformed();
        throw NotValid(error.place.empty() ? "The body" : error.place.substr(1));
    } catch (const FormatException&) {
        throw Malformed();
    }
}

/// Cuts a text off at the next separator.
static std::string_view Cut(std::string_view& text, char separator) {
    const auto end = std::min(text.find(separator), text.size());
    const auto part = text.substr(0, end);
    text.remove_prefix(std::min(end + 1, text.size()));
    return part;
}

std::optional<Arguments> Match(std::string_view pattern, const HttpRequest& request) {
    if (Cut(pattern, ' ') != request.Method) return {};
    auto path = Cut(pattern, '?');
    std::string_view asked = request.Path;
    std::vector<Arguments::Value> values;
    while (!path.empty() && !asked.empty()) {
        const auto part = Cut(path, '/'), askedPart = Cut(asked, '/');
        if (part.starts_with('{'))
            values.emplace_back(std::string(part.substr(1, part.size() - 2)), std::string(askedPart));
        else if (part != askedPart)
            return {};
    }
    if (!path.empty() || !asked.empty()) return {};
    while (!pattern.empty()) {
        const std::string name(Cut(pattern, '&'));
        const auto* text = request.Query.Get(name);
        values.emplace_back(name, text ? std::optional(*text) : std::nullopt);
    }
    return Arguments(std::move(values), request.Body);
}

} // namespace Korvane::Sandbox
