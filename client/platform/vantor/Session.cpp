#include "client/platform/vantor/Session.h"
#include "client/platform/vantor/Application.h"
#include "client/platform/vantor/PlatformClient.h"
#include "common/data/Files.h"
#include "common/tasks/Clock.h"
#include "common/tasks/Waits.h"
#include <fmt/ranges.h>
#include <openssl/hmac.h>

namespace Korvane::Client::Vantor {
using Model::Session::LoginPlayerResponse;

// The fields sent to the platform. The secret must not be among them.
BOOST_DESCRIBE_STRUCT(IdentitySessionParameters, (),
                      (ClientId, ClientVersion, Locale, DistributionChannel, Definition, BuildId))

struct RegisterRequest {
    std::string env, signature;
    bool includeSdkConfiguration = true;
};
BOOST_DESCRIBE_STRUCT(RegisterRequest, (), (env, signature, includeSdkConfiguration))

struct RestoreRequest {
    std::string RefreshToken, env;
};
BOOST_DESCRIBE_STRUCT(RestoreRequest, (), (RefreshToken, env))

static std::string ToBase64(const std::string& text) {
    std::string encoded(4 * ((text.size() + 2) / 3) + 1, '\0');
    const auto* bytes = reinterpret_cast<const unsigned char*>(text.data());
    encoded.resize(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(encoded.data()), bytes, int(text.size())));
    return encoded;
}

/// HMAC with SHA-256, in hexadecimal digits.
static std::string Sign(const std::string& text, const std::string& secret) {
    std::array<unsigned char, 32> signature;
    HMAC(EVP_sha256(), secret.data(), int(secret.size()), reinterpret_cast<const unsigned char*>(text.data()),
         text.size(), signature.data(), nullptr);
    return fmt::format("{:02x}", fmt::join(signature, ""));
}

static std::filesystem::path RefreshTokenFile() { return Application::Get().folder() / "RefreshToken"; }

Session::Session(PlatformClient& platform, IdentitySessionParameters parameters)
    : _platform(platform), _parameters(std::move(parameters)), _environment(ToBase64(ToJson(_parameters))) {}

bool Session::HasRestorableSession() { return exists(RefreshTokenFile()); }

Task<> Session::Restore() {
    return LogIn("session/1/sessions/restore", RestoreRequest{ReadFile(RefreshTokenFile()).value_or(""), _environment});
}

Task<> Session::RegisterPlayer() {
    if (!_accessToken.Token.empty()) throw LoginError(ErrorCode::ErrorSessionAlreadyInitialized);
    return LogIn("session/1/sessions/register",
                 RegisterRequest{_environment, Sign(_environment, _parameters.ClientSecret)});
}

static Session::ErrorCode CodeOf(const Error& error) {
    if (error.Reason == Error::Network) return Session::ErrorCode::ErrorNetworkFailure;
    return EnumFromName<Session::ErrorCode>(error.Reason).value_or(Session::ErrorCode::ErrorOtherReason);
}

template <class Request> Task<> Session::LogIn(std::string path, Request request) {
    const bool isFirst = _accessToken.Token.empty();
    try {
        const auto reply = co_await _platform.PostAsync<LoginPlayerResponse>(path, request);
        if (reply.AccessToken.empty()) throw Error(Error::Other, "The platform gave no token.");
        _platform.SetAuthenticationHeader("Bearer", reply.AccessToken);
        _player = reply.Player;
        _accessToken = {reply.AccessToken,
                        DateTimeProvider::UtcNow() + std::chrono::seconds(reply.AccessTokenExpiresIn)};
        // Written on a worker so that disk I/O doesn't stall a frame.
        co_await RunOnWorker([file = RefreshTokenFile(), token = reply.RefreshToken] {
            CatchAndLog("saving the refresh token", [&] { ReplaceFile(file, token, ReadableBy::Owner); });
        });
    } catch (const Error& error) {
        Application::Get().Log("Session", error.what());
        throw LoginError(CodeOf(error));
    }
    if (isFirst) RenewTokenLoop();
}

Task<> Session::RenewTokenLoop() {
    using namespace std::chrono_literals;
    while (true) {
        co_await Delay(std::max<TimeSpan>(_accessToken.Expires - DateTimeProvider::UtcNow() - 5min, 1min));
        try {
            co_await Restore();
        } catch (const LoginError& error) {
            Application::Get().Log("Session", "The session could not be renewed: " + std::string(error.what()));
        }
    }
}

} // namespace Korvane::Client::Vantor
