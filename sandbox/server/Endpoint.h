#pragma once
#include "common/json/Json.h"
#include "sandbox/server/Backend.h"
#include "sandbox/server/HttpServer.h"
#include "sandbox/rules/Refusal.h"

namespace Korvane::Sandbox {

/// What a request says, in the order in which its rule takes it: the values that the endpoint's pattern names, then the
/// body.
class Arguments {
public:
    struct Value {
        std::string name;
        std::optional<std::string> text;
    };
    Arguments(std::vector<Value> values, const std::string& body) : _values(std::move(values)), _body(body) {}

    /// Throws a Refusal when the request doesn't say it, or something else.
    template <class T> T Next() {
        T argument{};
        Read([&](const json::value& from) { ReadJson(from, argument, Place{.strict = false}); }, !IsOptional<T>);
        return argument;
    }

private:
    template <class T> static constexpr bool IsOptional = false;
    template <class T> static constexpr bool IsOptional<std::optional<T>> = true;
    void Read(const std::function<void(const json::value&)>& read, bool isNeeded);

    std::vector<Value> _values;
    const std::string& _body;
    std::size_t _next = 0;
};

struct Endpoint {
    /// As in "POST player/teams/{teamId}/combatants" or "GET quests/daily/status?date".
    std::string_view Pattern;
    HttpReply (*Answer)(Backend& backend, Arguments& arguments);
    bool IsOpen = false; // to those who have not signed in
};

/// What the request says if it is one for that pattern.
std::optional<Arguments> Match(std::string_view pattern, const HttpRequest& request);

inline HttpReply ToReply(HttpReply reply) { return reply; }
template <class T> HttpReply ToReply(const T& record) { return {.Body = ToJson(record)}; }

template <class Result, class Subject, class... Values>
HttpReply Run(Result (*rule)(Subject, Values...), Backend& backend, Arguments& arguments) {
    // Braces: they are read in order.
    const std::tuple<std::remove_cvref_t<Values>...> values{arguments.Next<std::remove_cvref_t<Values>>()...};
    const auto run = [&](Subject subject) {
        return std::apply([&](const auto&... value) { return rule(subject, value...); }, values);
    };
    if constexpr (std::same_as<Subject, Backend&>)
        return ToReply(run(backend));
    else if constexpr (std::same_as<Subject, Player&>)
        return ToReply(backend.Players.Change(run));
    else
        return ToReply(run(*backend.Players.Current()));
}

/// Answers with what a rule returns. The rule takes a `const Player&` to read, a `Player&` to change, or the
/// `Backend&`, and then what the request says.
template <auto Rule> HttpReply Answer(Backend& backend, Arguments& arguments) { return Run(+Rule, backend, arguments); }

} // namespace Korvane::Sandbox
