#pragma once
#include "common/json/Json.h"
#include "sandbox/rules/RequestError.h"
#include "sandbox/server/Backend.h"
#include "sandbox/server/HttpServer.h"

namespace Korvane::Sandbox {

/// A request's arguments in the order of the rule's parameters: the path and query values named in the pattern, then
/// the body.
class Arguments {
public:
    struct Value {
        std::string name;
        std::optional<std::string> text;
    };
    Arguments(std::vector<Value> values, const std::string& body) : _values(std::move(values)), _body(body) {}

    /// Throws a RequestError when the argument is missing or invalid.
    template <class T> T Next() {
        T argument{};
        Read([&](const json::value& from) { ReadJson(from, argument, JsonLocation{.strict = false}); }, !IsOptional<T>);
        return argument;
    }

private:
    template <class T> static constexpr bool IsOptional = false;
    template <class T> static constexpr bool IsOptional<std::optional<T>> = true;
    void Read(const std::function<void(const json::value&)>& read, bool isRequired);

    std::vector<Value> _values;
    const std::string& _body;
    std::size_t _next = 0;
};

struct Endpoint {
    /// As in "POST player/teams/{teamId}/combatants" or "GET quests/daily/status?date".
    std::string_view Pattern;
    HttpReply (*Handle)(Backend& backend, Arguments& arguments);
    bool AllowsAnonymous = false; // no sign-in required
};

/// The request's arguments if it matches the pattern.
std::optional<Arguments> Match(std::string_view pattern, const HttpRequest& request);

inline HttpReply ToReply(HttpReply reply) { return reply; }
template <class T> HttpReply ToReply(const T& record) { return {.Body = ToJson(record)}; }

template <class Result, class Context, class... Values>
HttpReply Run(Result (*rule)(Context, Values...), Backend& backend, Arguments& arguments) {
    // Brace initialization guarantees left-to-right evaluation.
    const std::tuple<std::remove_cvref_t<Values>...> values{arguments.Next<std::remove_cvref_t<Values>>()...};
    const auto run = [&](Context context) {
        return std::apply([&](const auto&... value) { return rule(context, value...); }, values);
    };
    if constexpr (std::same_as<Context, Backend&>)
        return ToReply(run(backend));
    else if constexpr (std::same_as<Context, Player&>)
        return ToReply(backend.Players.Update(run));
    else
        return ToReply(run(*backend.Players.Current()));
}

/// Adapts a rule to a request handler. The rule takes a `const Player&` (read), a `Player&` (modify) or the `Backend&`,
/// followed by the request's arguments.
template <auto Rule> HttpReply Handle(Backend& backend, Arguments& arguments) {
    // Converted at compile time: clang 19 gives the objects of lambda arguments in different files the same symbol.
    constexpr auto rule = +Rule;
    return Run(rule, backend, arguments);
}

} // namespace Korvane::Sandbox
