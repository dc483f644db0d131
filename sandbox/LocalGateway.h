#pragma once
#include "common/json/Describe.h"
#include "common/lists/OrderedMap.h"
#include "common/numbers/DateTime.h"
#include "model/platform/FeatureGateOverride.h"
#include "sandbox/NewPlayer.h"
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>

namespace Korvane::Sandbox {
using namespace Common;

struct GatewayOptions {
    std::filesystem::path stateFile;    // where the player is kept; in memory only when empty
    std::filesystem::path clientFolder; // what the client keeps of the player; set aside before a new one is created
    std::filesystem::path dataFolder = "sandbox/data";
    std::vector<std::filesystem::path> extraData;         // folders that add or override items
    std::filesystem::path contentFolder;                  // must have the files that the data names; unchecked if empty
    std::optional<int> seed;                              // a new player's random seed; random if unset
    int port = 0;                                         // any free one when 0
    std::string minimumClientVersion;                     // older clients are told to update
    std::filesystem::path assetFolder;                    // files that the platform's asset drive offers
    NewPlayer player;                                     // created when there is no saved player
    std::vector<Model::FeatureGateOverride> featureGates; // gates that the remote configuration forces
    std::string secret;                        // shared with the one client that may sign in; random when empty
    std::string erasureState = "NotScheduled"; // what the platform reports; also "Scheduled" or "Erased"
};

/// An error response injected by a test.
struct Failure {
    int status = 500;
    int times = 1;
    std::string name = "ServerException"; // the error's name, such as the platform's "ErrorBanned"
};

struct AnalyticsEvent {
    std::string Name;
    OrderedMap<std::string, std::string> Parameters;
    DateTime Time;
};
BOOST_DESCRIBE_STRUCT(AnalyticsEvent, (), (Name, Parameters, Time))

/// A local backend: the game's gateway and, under "/platform", the cloud platform. Every sign-in maps to the same
/// single player.
class LocalGateway {
public:
    /// Throws a `Common::Exception` when the game data is invalid or the port is in use.
    explicit LocalGateway(GatewayOptions options = {});
    ~LocalGateway();

    /// The gateway's URL, with a trailing "/".
    std::string Address() const;
    std::string PlatformAddress() const;
    /// What a client needs to sign in. Never log it.
    const std::string& Secret() const;

    /// Makes the next requests to a path fail, as in `Fail("auth", {.status = 503, .times = 2})`.
    void Fail(const std::string& path, Failure failure);
    /// Passes the bodies of successful replies to a path through `rewrite`, until it is replaced. Null ends it. The
    /// path may have wildcards, as in "payments/consume/*". Not from within a `rewrite`.
    void Rewrite(const std::string& path, std::function<std::string(std::string body)> rewrite);
    /// The newest requests, oldest first: "POST auth".
    std::vector<std::string> Requests() const;
    /// The newest events that the client has sent to the platform, oldest first.
    std::vector<AnalyticsEvent> AnalyticsEvents() const;
    /// Stops the server once running requests finish. Every acknowledged change has been saved.
    void Stop();

private:
    struct Impl;
    const std::unique_ptr<Impl> _impl;
};

} // namespace Korvane::Sandbox
