#pragma once
#include "common/errors/Errors.h"
#include "common/json/Describe.h"
#include "common/tasks/Task.h"
#include <string>

namespace Korvane::Client {
using namespace Common;
class IVantorService;
namespace Vantor {
class Session;
}

enum class VantorLoginStatus { Success, PlayerBanned, PlayerErased, PlayerNotFound, UnhandledError, NetworkError };
DESCRIBE_ENUM(VantorLoginStatus, Success, PlayerBanned, PlayerErased, PlayerNotFound, UnhandledError, NetworkError)

struct LoginFailedException : Exception {
    using Exception::Exception;
};

/// The player's session on the platform.
class ISessionAdapter {
public:
    virtual ~ISessionAdapter() = default;
    /// Restores this installation's session or registers a new player. Never completes if the network stays down.
    virtual Task<VantorLoginStatus> Login() = 0;
    virtual std::string GetPlayerId() const = 0;
    /// Authenticates requests to the game's gateway. Never log it.
    virtual std::string GetAccessToken() const = 0;
    virtual const Vantor::Session& Service() const = 0;
};

/// The id that the player gives to customer support. Empty before login.
std::string CustomerIdOf(const IVantorService& vantorService);

} // namespace Korvane::Client
