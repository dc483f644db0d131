#pragma once
#include "common/json/Describe.h"
#include "common/lists/OrderedMap.h"
#include "common/numbers/DateTime.h"
#include "sandbox/NewPlayer.h"
#include <filesystem>
#include <memory>
#include <optional>

namespace Korvane::Sandbox {
using namespace Common;

struct GatewayOptions {
    std::filesystem::path stateFile; // where the player is kept; in memory only when empty
    std::filesystem::path dataFolder = "sandbox/data";
    std::vector<std::filesystem::path> extraData; // folders whose items replace those of the game or join them
    std::optional<int> seed;                      // of a new player's chance; random when there is none
    int port = 0;                                 // any free one when 0
    std::string minimumClientVersion;             // older clients are told to update
    std::filesystem::path assetFolder;            // files that the platform's asset drive offers
    NewPlayer player;                             // who starts when the file holds nobody
};

/// Answers a test's requests in the network's place.
struct Failure {
    int status = 500;
    int times = 1;
    std::string name = "ServerException"; // what the reply calls it, such as "ErrorBanned" of the platform
};

struct AnalyticsEvent {
    std::string Name;
    OrderedMap<std::string, std::string> Parameters;
    DateTime Time;
};
BOOST_DESCRIBE_STRUCT(AnalyticsEvent, (), (Name, Parameters, Time))

/// A small backend on this machine: the game's gateway and, below "/platform", the maker's cloud platform. It knows one
/// player, whoever signs in.
class LocalGateway {
public:
    /// Throws a `Common::Exception` when the game data has faults or the port is taken.
    explicit LocalGateway(GatewayOptions options = {});
    ~LocalGateway();

    /// Of the gateway, with a "/" at its end.
    std::string Address() const;
    std::string PlatformAddress() const;

    /// Lets the next requests of a path fail, as in `Fail("auth", {.status = 503, .times = 2})`.
    void Fail(const std::string& path, Failure failure);
    /// The newest requests, oldest first: "POST auth".
    std::vector<std::string> Requests() const;
    /// The newest events that the client has sent to the platform, oldest first.
    std::vector<AnalyticsEvent> AnalyticsEvents() const;
    /// Ends the server after the running requests. Everything that was answered is in the file.
    void Stop();

private:
    struct Parts;
    const std::unique_ptr<Parts> _parts;
};

} // namespace Korvane::Sandbox
