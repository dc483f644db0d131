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
    const auto code = error.Reason == Error::Network
                          ? ErrorNetworkFailure
                          : EnumFromName<Session::ErrorCode>(error.Reason).value_or(ErrorOtherReason);
    return {code, error.what()};
}

Task<> Session::Restore(IfRefused ifRefused) {
    constexpr int Unauthorized = 401;
    try {
        if (_refreshToken.empty()) _refreshToken = ReadRefreshToken();
        co_return co_await LogIn("session/1/sessions/restore", RestoreRequest{_refreshToken, _environment});
    } catch (const Error& error) {
        if (error.Status != Unauthorized || ifRefused == IfRefused::Fail) throw ToLoginError(error);
    } catch (const FileException& error) {
        if (ifRefused == IfRefused::Fail) throw LoginError(ErrorCode::ErrorOtherReason, error.what());
        LogError(error.what());
    }
    co_await Register();
}

Task<> Session::RegisterPlayer() {
    if (!_accessToken.Token.empty())
        throw LoginError(ErrorCode::ErrorSessionAlreadyInitialized, "There is a player already.");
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

struct SavedReply {
    LoginPlayerResponse reply;
    std::exception_ptr savingFailure;
};

/// Saves the new refresh token at once, because it may be the only valid one from now on: the app may be suspended, and
/// closed before it sees the reply.
template <class Request>
static SavedReply LogInAndSave(PlatformClient& platform, const std::string& path, const Request& request,
                               const std::filesystem::path& tokenFile) {
    SavedReply saved{platform.Post<LoginPlayerResponse>(path, request)};
    if (saved.reply.AccessToken.empty()) throw Error(Error::Other, "The platform gave no token.");
    try { // without a new one the old one stays valid
        if (const auto& token = saved.reply.RefreshToken; !token.empty())
            ReplaceFile(tokenFile, token, ReadableBy::Owner);
    } catch (const FileException&) {
        saved.savingFailure = std::current_exception();
    }
    return saved;
}

template <class Request> Task<> Session::LogIn(std::string path, Request request) {
    if (_parameters.ServerUrl.empty()) throw Error(Error::Other, "The settings have no IdentityServerAddress.");
    const bool isFirst = _accessToken.Token.empty();
    const auto [reply, savingFailure] = co_await RunOnWorker(
        [=, &platform = _platform, file = RefreshTokenFile()] { return LogInAndSave(platform, path, request, file); });
    if (savingFailure && _refreshToken.empty()) std::rethrow_exception(savingFailure); // nobody could return to it
    if (!reply.RefreshToken.empty()) _refreshToken = reply.RefreshToken;
    if (savingFailure) SaveRefreshToken();
    co_await Application::Get().WhenActive();
    _platform.SetAuthenticationHeader("Bearer", reply.AccessToken);
    _player = reply.Player;
    _accessToken = {reply.AccessToken, DateTimeProvider::UtcNow() + std::chrono::seconds(reply.AccessTokenExpiresIn)};
    if (isFirst) RenewTokenLoop();
}

/// Tries again until it succeeds, for example when the disk has space again.
Task<> Session::SaveRefreshToken() {
    const auto save = [this] {
        return RunOnWorker(
            [file = RefreshTokenFile(), token = _refreshToken] { ReplaceFile(file, token, ReadableBy::Owner); });
    };
    while (!co_await TryAwait(save(), "saving the refresh token")) co_await RealTimeDelay(std::chrono::minutes(1));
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
