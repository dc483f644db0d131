/*
 * Holds the platform session for the game: Login drives it through a limited number of attempts,
 * and the getters read the player and the token from it on each call instead of keeping copies.
 */
#pragma once
#include "client/platform/adapters/ISessionAdapter.h"
#include "client/platform/vantor/Session.h"

namespace Korvane::Client {
struct VantorSettings;
class ExponentialBackoffCalculator;
class ITinyMessengerService;

VantorLoginStatus ToLoginStatus(Vantor::Session::ErrorCode code);

class SessionAdapter : public ISessionAdapter, public CoroutineOwner {
public:
    // Counts all attempts, the first one included.
    static constexpr int MaxRetries = 5;

    SessionAdapter(Vantor::PlatformClient& platform, const VantorSettings& settings,
                   const ExponentialBackoffCalculator& backoff, ITinyMessengerService& messenger);

    Task<VantorLoginStatus> Login() override;
    std::string GetPlayerId() const override { return _session.GetCurrentPlayer().Id; }
    std::string GetAccessToken() const override { return _session.GetAccessToken().Token; }
    // The reference points into this adapter and must not be used after the adapter is destroyed.
    const Vantor::Session& Service() const override { return _session; }

private:
    Task<VantorLoginStatus> TryLogin(int retryCount);

    using IfRefused = Vantor::Session::IfRefused;

    Vantor::Session _session;
    const IfRefused _ifRefused;
    const ExponentialBackoffCalculator& _backoff;
    ITinyMessengerService& _messenger;
};

} // namespace Korvane::Client
