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
    /// Goes on with the player of this installation, or registers a new one. It never ends when the network stays away.
    virtual Task<VantorLoginStatus> Login() = 0;
    virtual std::string GetPlayerId() const = 0;
    /// What the game's gateway wants to see. Never write it down.
    virtual std::string GetAccessToken() const = 0;
    virtual const Vantor::Session& Service() const = 0;
};

/// What the player tells the support. Empty as long as nobody is logged in.
std::string CustomerIdOf(const IVantorService& vantorService);

} // namespace Korvane::Client
