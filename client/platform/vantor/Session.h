#pragma once
#include "common/json/Describe.h"
#include "common/numbers/DateTime.h"
#include "common/tasks/Task.h"
#include "model/platform/Session.h"

namespace Korvane::Client::Vantor {
using namespace Common;
class PlatformClient;

/// Identifies the client that requests a session.
struct IdentitySessionParameters {
    std::string ServerUrl, ClientId, ClientVersion, ClientSecret, Locale, DistributionChannel, Definition, BuildId;
};

struct AccessToken {
    std::string Token;
    DateTime Expires; // UTC
};

/// The player's session on the platform. Its access token is renewed before it expires.
class Session : public CoroutineOwner {
public:
    enum class ErrorCode {
        ErrorInvalidParameters,
        ErrorPlayerNotFound,
        ErrorPlayerDeleted,
        ErrorNotAvailable,
        ErrorNetworkFailure,
        ErrorSessionAlreadyInitialized,
        ErrorBanned,
        ErrorOtherReason
    };
    DESCRIBE_NESTED_ENUM(ErrorCode, ErrorInvalidParameters, ErrorPlayerNotFound, ErrorPlayerDeleted, ErrorNotAvailable,
                         ErrorNetworkFailure, ErrorSessionAlreadyInitialized, ErrorBanned, ErrorOtherReason)
    struct LoginError : Exception {
        LoginError(ErrorCode code, const std::string& reason)
            : Exception(std::string(NameOf(code)) + ": " + reason), Code(code) {}
        ErrorCode Code;
    };
    using Player = Model::Session::PlayerInfo;

    Session(PlatformClient& platform, IdentitySessionParameters parameters);

    /// Whether a refresh token is stored on this device, even if it can't be read: it stands for a player.
    static bool HasRestorableSession();
    // ---- both throw a LoginError, and a FileException if there is no refresh token yet and the new one can't be saved

    enum class IfRefused { Fail, Register };
    /// Restores the session from the stored refresh token. A new player takes the place of the old one for good, so
    /// register after a refusal, or without a readable token, only if the platform has no others.
    Task<> Restore(IfRefused ifRefused);
    Task<> RegisterPlayer();

    /// Empty until `Restore` or `RegisterPlayer` has completed.
    const Player& GetCurrentPlayer() const { return _player; }
    const AccessToken& GetAccessToken() const { return _accessToken; }
    const IdentitySessionParameters& Parameters() const { return _parameters; }

private:
    Task<> Register();
    template <class Request> Task<> LogIn(std::string path, Request request);
    Task<> RenewTokenLoop();
    Task<> SaveRefreshToken();

    PlatformClient& _platform;
    const IdentitySessionParameters _parameters;
    const std::string _environment; // in Base64
    Player _player;
    AccessToken _accessToken;
    std::string _refreshToken; // the newest, which the file may lack
};

} // namespace Korvane::Client::Vantor
