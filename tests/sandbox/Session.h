#pragma once
#include "combat_engine/hybrid/AiInputStrategy.h"
#include "combat_engine/hybrid/CombatManager.h"
#include "common/http/JsonClient.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/CombatClients.h"
#include "gateway/clients/PlayerClients.h"
#include "model/platform/AppEnv.h"
#include "sandbox/LocalGateway.h"

namespace Korvane::Sandbox {

/// The game's own client, signed in to a local gateway.
struct Session {
    explicit Session(const LocalGateway& gateway, int utcOffsetInMinutes = 0) : http(Connect(gateway.Address())) {
        client.Auth("any", {.UtcOffsetInSeconds = 60 * utcOffsetInMinutes});
    }
    ~Session() { std::filesystem::remove_all(folder); }

    /// The status and what the reply says, as in "403 This place is still locked."
    std::string Ask(const std::string& request, std::optional<std::string> body = {}) {
        const auto blank = request.find(' ');
        const auto reply = http.Send(WebRequest{request.substr(blank + 1), request.substr(0, blank), std::move(body)});
        const auto message = reply.IsSuccess() ? reply.Body : FromJson<ErrorResponse>(reply.Body).Message;
        return std::to_string(reply.Status) + " " + message;
    }

    /// The computer plays a battle for both sides.
    Combat::Hybrid::CombatRecording Play(const Combat::CombatContext& context) const {
        const auto manager = client.Combat().CreateCombatManager();
        const auto battle = manager->Initialize(context);
        for (manager->EnsureTurnInProcess(); !battle->IsCompleted(); manager->EnsureTurnInProcess())
            manager->Execute(Combat::Hybrid::AiInputStrategy().Execute(*battle));
        return {Combat::Hybrid::GetCombatActions(*battle), *context.Signature};
    }

    const std::filesystem::path folder = std::filesystem::temp_directory_path() / Guid::New().ToString();
    JsonClient http;
    const Gateway::ApiGatewayClient client{http, folder};

private:
    static JsonClient Connect(const std::string& address) {
        return {std::make_unique<HttpTransport>(address, std::chrono::seconds(20)), "/health"};
    }
};

} // namespace Korvane::Sandbox
