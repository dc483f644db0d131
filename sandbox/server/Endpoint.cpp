#include "sandbox/server/Endpoint.h"

namespace Korvane::Sandbox {

/// Converts a URL parameter to JSON. Only canonical integers become numbers: " 5" stays a string.
static json::value ToValue(const std::optional<std::string>& text) {
    if (!text) return nullptr;
    boost::system::error_code error;
    const auto number = json::parse(*text, error);
    return !error && number.is_int64() && json::serialize(number) == *text ? number : json::value(*text);
}

void Arguments::Read(const std::function<void(const json::value&)>& read, bool isRequired) {
    const bool isBody = _next == _values.size();
    try {
        if (isBody) return WithParsedJson(_body, read);
        const auto& [name, text] = _values[_next++];
        if (isRequired && !text) throw Missing(name);
        read(ToValue(text));
    } catch (const ContentError& error) {
        if (!isBody) throw Malformed();
        throw NotValid(error.location.empty() ? "The body" : error.location.substr(1));
    } catch (const FormatException&) {
        throw Malformed();
    }
}

/// Removes and returns the text up to the next separator.
static std::string_view NextToken(std::string_view& text, char separator) {
    const auto end = std::min(text.find(separator), text.size());
    const auto part = text.substr(0, end);
    text.remove_prefix(std::min(end + 1, text.size()));
    return part;
}

std::optional<Arguments> Match(std::string_view pattern, const HttpRequest& request) {
    if (NextToken(pattern, ' ') != request.Method) return {};
    auto path = NextToken(pattern, '?');
    std::string_view requested = request.Path;
    std::vector<Arguments::Value> values;
    while (!path.empty() && !requested.empty()) {
        const auto part = NextToken(path, '/'), requestedPart = NextToken(requested, '/');
        if (part.starts_with('{'))
            values.emplace_back(std::string(part.substr(1, part.size() - 2)), std::string(requestedPart));
        else if (part != requestedPart)
            return {};
    }
    if (!path.empty() || !requested.empty()) return {};
    while (!pattern.empty()) {
        const std::string name(NextToken(pattern, '&'));
        const auto* text = request.Query.Get(name);
        values.emplace_back(name, text ? std::optional(*text) : std::nullopt);
    }
    return Arguments(std::move(values), request.Body);
}

} // namespace Korvane::Sandbox
