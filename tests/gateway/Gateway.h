#pragma once
#include "common/events/SignalBus.h"
#include "common/numbers/Guid.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/ErrorHandlingHttpClient.h"
#include "tests/common/LoopbackServer.h"
#include "tests/common/MainThread.h"
#include "tests/common/TempFolder.h"

namespace Korvane::Gateway {

/// The client, and a fake gateway that serves `replies`.
struct Gateway : MainThread {
    Gateway() {
        const auto answer = [this](const httplib::Request& request, httplib::Response& response) {
            const auto type = request.get_header_value("Content-Type");
            const std::lock_guard lock(mutex);
            requests += (requests.empty() ? "" : ", ") + request.method + " " + request.target +
                        (type.empty() ? "" : " " + request.body);
            authorization = request.get_header_value("Authorization");
            const auto reply = replies.find(request.path);
            response.status = reply == replies.end() ? status : 200;
            if (reply != replies.end()) response.set_content(reply->second, "application/json");
        };
        server.Get(".*", answer).Post(".*", answer).Put(".*", answer).Delete(".*", answer);
        server.Start();
        bus.Declare<HttpClientErrorSignal>();
        bus.Subscribe<HttpClientErrorSignal>({*this, &Gateway::OnError});
        http.emplace(server.Address() + "/", bus);
        gateway.emplace(*http, folder.path);
    }

    /// The requests since the last call: method, URI, and body if any. The ids "aaaaaaaa-…" and 2 are abbreviated as
    /// {a} and {b}.
    std::string TakeRequests() {
        const std::lock_guard lock(mutex);
        for (const auto& [id, name] : {std::pair("aaaaaaaa-0000-0000-0000-00000000000a", "{a}"),
                                       std::pair("00000002-0000-0000-0000-000000000000", "{b}")})
            for (std::size_t at; (at = requests.find(id)) != requests.npos;) requests.replace(at, 36, name);
        return std::exchange(requests, "");
    }
    void OnError(const HttpClientErrorSignal& signal) {
        const std::lock_guard lock(mutex);
        signals.push_back(signal.Exception);
    }

    const TempFolder folder;
    std::mutex mutex;
    std::map<std::string, std::string> replies; // by path
    int status = 204;                           // of everything else
    std::string requests, authorization;
    std::vector<std::exception_ptr> signals;

    LoopbackServer<> server;
    SignalBus bus;
    std::optional<ErrorHandlingHttpClient> http;
    std::optional<ApiGatewayClient> gateway;
};

} // namespace Korvane::Gateway
