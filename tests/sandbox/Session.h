#pragma once
#include "combat_engine/classic/AiInputStrategy.h"
#include "combat_engine/classic/CombatManager.h"
#include "combat_engine/hybrid/AiInputStrategy.h"
#include "combat_engine/hybrid/CombatManager.h"
#include "common/checks/Signature.h"
#include "common/http/JsonClient.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/CombatClients.h"
#include "gateway/clients/PlayerClients.h"
#include "model/platform/Payment.h"
#include "model/platform/Session.h"
#include "model/player/Auth.h"
#include "sandbox/LocalGateway.h"
#include "tests/common/TempFolder.h"

namespace Korvane::Sandbox {
using namespace Model;

/// Plays a battle with the AI on both sides and returns the recording.
template <class Ai, class Manager> auto Fight(Manager& manager, const Combat::CombatContext& context) {
    const auto battle = manager.Initialize(context);
    for (manager.EnsureTurnInProcess(); !battle->IsCompleted(); manager.EnsureTurnInProcess())
        manager.Execute(Ai().Execute(*battle));
    using Action = typename Manager::CombatAction;
    return Combat::CombatRecordingOf<Action>{Combat::GetActions<Action>(*battle), *context.Signature};
}

/// The body that registers a client with that secret.
inline json::value Registration(const std::string& secret) {
    const std::string environment = "e30="; // "{}" in Base64
    return {{"env", environment}, {"signature", Sign(environment, secret)}};
}

/// The game's own client, signed in to a local gateway.
struct Session {
    explicit Session(const LocalGateway& gateway, int utcOffsetInMinutes = 0)
        : http(Connect(gateway.Address())), platform(Connect(gateway.PlatformAddress())) {
        const auto login = platform.Post<Model::Session::LoginPlayerResponse>("session/1/sessions/register",
                                                                              Registration(gateway.Secret()));
        platform.SetAuthenticationHeader("Bearer", login.AccessToken);
        client.Auth(login.AccessToken, {.UtcOffsetInSeconds = 60 * utcOffsetInMinutes});
    }

    /// Returns the status and the body or error message, as in "403 This place is still locked."
    std::string Send(const std::string& request, const std::string& body = "") {
        const auto blank = request.find(' ');
        const auto reply = http.Send(WebRequest{request.substr(blank + 1), request.substr(0, blank),
                                                body.empty() ? std::nullopt : std::optional(body)});
        const auto message = reply.IsSuccess() ? reply.Body : FromJson<ErrorResponse>(reply.Body).Message;
        return std::to_string(reply.Status) + " " + message;
    }

    Combat::Hybrid::CombatRecording Play(const Combat::CombatContext& context) const {
        return Fight<Combat::Hybrid::AiInputStrategy>(*client.Combat().CreateCombatManager(), context);
    }
    Combat::Classic::CombatRecording PlayClassic(const Combat::CombatContext& context) const {
        Combat::Classic::CombatManager manager(client.CombatStateFactory());
        return Fight<Combat::Classic::AiInputStrategy>(manager, context);
    }

    /// Buys in the platform's store. Returns the id of the purchase.
    std::string Buy(const std::string& product) {
        const json::value request{{"ProductId", AsGuid(product).ToString()}};
        return platform.Post<Payment::Consumable>("payment/1/purchase", request).Id.ToString();
    }

    const TempFolder folder;
    JsonClient http, platform;
    const Gateway::ApiGatewayClient client{http, folder.path};

private:
    static JsonClient Connect(const std::string& address) {
        return {std::make_unique<HttpTransport>(address, std::chrono::seconds(20)), "/health"};
    }
};

} // namespace Korvane::Sandbox
