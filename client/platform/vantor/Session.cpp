#include "client/platform/vantor/Session.h"
#include "client/platform/vantor/Application.h"
#include "client/platform/vantor/PlatformClient.h"
#include "common/checks/Signature.h"
#include "common/conversions/Base64.h"
#include "common/data/Files.h"
#include "common/tasks/Clock.h"
#include "common/tasks/Waits.h"
#include <algorithm>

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

static std::filesystem::path RefreshTokenFile() { return Application::Get().folder() / "RefreshToken"; }

/// Empty if there is none. Throws a FileException if the file can't be read or holds something else.
static std::string ReadRefreshToken() {
    auto token = ReadFile(RefreshTokenFile()).value_or("");
    if (std::ranges::all_of(token, [](char each) { return each > ' ' && each <= '~'; })) return token;
    throw FileException("The refresh token is damaged.");
}

Session::Session(PlatformClient& platform, IdentitySessionParameters parameters)
    : _platform(platform), _parameters(std::move(parameters)), _environment(EncodeBase64(ToJson(_parameters))) {}

bool Session::HasRestorableSession() {
    try {
        return !ReadRefreshToken().empty();
    } catch (const FileException&) {
        return true;
    }
}

static Session::LoginError ToLoginError(const Error& error) {
    using enum Session::ErrorCode;
    Application::Get().Log("Session", error.what());
    if (error.Reason == Error::Network) return Session::LoginError(ErrorNetworkFailure);
    return Session::LoginError(EnumFromName<Session::ErrorCode>(error.Reason).value_or(ErrorOtherReason));
}

Task<> Session::Restore(IfRefused ifRefused) {
    constexpr int Unauthorized = 401;
    try {
        co_return co_await LogIn("session/1/sessions/restore", RestoreRequest{ReadRefreshToken(), _environment});
    } catch (const Error& error) {
        if (error.Status != Unauthorized || ifRefused == IfRefused::Fail) throw ToLoginError(error);
    } catch (const FileException& error) {
        LogError(error.what());
        if (ifRefused == IfRefused::Fail) throw LoginError(ErrorCode::ErrorOtherReason);
    }
    co_await Register();
}

Task<> Session::RegisterPlayer() {
    if (!_accessToken.Token.empty()) throw LoginError(ErrorCode::ErrorSessionAlreadyInitialized);
    return Register();
}

Task<> Session::Register() {
    try {
        co_await LogIn("session/1/sessions/register",
                       RegisterRequest{_environment, Sign(_environment, _parameters.ClientSecret)});
    } catch (const Error& error) {
        throw ToLoginError(error);
    }
}

template <class Request> Task<> Session::LogIn(std::string path, Request request) {
    const bool isFirst = _accessToken.Token.empty();
    const auto reply = co_await _platform.Call<LoginPlayerResponse>(path, request);
    if (reply.AccessToken.empty()) throw Error(Error::Other, "The platform gave no token.");
    _platform.SetAuthenticationHeader("Bearer", reply.AccessToken);
    _player = reply.Player;
    _accessToken = {reply.AccessToken, DateTimeProvider::UtcNow() + std::chrono::seconds(reply.AccessTokenExpiresIn)};
    // Without a new one the old one stays valid. Written on a worker so that disk I/O doesn't stall a frame.
    if (!reply.RefreshToken.empty())
        co_await RunOnWorker([file = RefreshTokenFile(), token = reply.RefreshToken] {
            CatchAndLog("saving the refresh token", [&] { ReplaceFile(file, token, ReadableBy::Owner); });
        });
    if (isFirst) RenewTokenLoop();
}

Task<> Session::RenewTokenLoop() {
    using namespace std::chrono_literals;
    while (true) {
        co_await RealTimeDelay(std::max<TimeSpan>(_accessToken.Expires - DateTimeProvider::UtcNow() - 5min, 1min));
        try {
            co_await Restore(IfRefused::Fail);
        } catch (const LoginError& error) {
            Application::Get().Log("Session", "The session could not be renewed: " + std::string(error.what()));
        }
    }
}

} // namespace Korvane::Client::Vantor
