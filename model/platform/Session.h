/*
 * Holds the messages for logging a player in, deleting a player and authenticating an app. A login
 * request combines the API key, the device's environment and the credentials of one network; its
 * response brings the tokens, the session id, the player's segments and the full player record.
 * Authentication is a separate exchange that trades an API key for an app token.
 */
#pragma once
#include "common/http/HttpTransport.h"
#include "model/platform/AppEnv.h"
#include <boost/json/value.hpp>

/// The platform's players and their sessions.
namespace Korvane::Model::Session {

using JsonMap = OrderedMap<std::string, boost::json::value>;

struct Network {
    std::string Credentials, Type;
};
BOOST_DESCRIBE_STRUCT(Network, (), (Credentials, Type))

struct PlayerData {
    // Values are arbitrary JSON, so a reader has to check the kind of each one before using it.
    JsonMap Private, Public;
};
BOOST_DESCRIBE_STRUCT(PlayerData, (), (Private, Public))

struct PlayerInfo {
    int Migrated = 0;
    std::string GameServerNetworkId, DunmarAccountNetworkId, FanId;
    // Created is an integer while Modified below is text, so the two cannot be compared without
    // conversion.
    std::int64_t Created = 0;
    std::string Gender;
    bool Banned = false;
    std::string DummyNetworkId, Modified;
    std::int64_t CustomerId = 0;
    std::string GoogleNetworkId, FacebookNetworkId, Birthday, GameCenterNetworkId;
    PlayerData Data;
    std::string Id;
    // Keyed by text with free-form JSON values, in addition to the fixed network id fields above.
    JsonMap NetworksInfo;
};
BOOST_DESCRIBE_STRUCT(PlayerInfo, (),
                      (Migrated, GameServerNetworkId, DunmarAccountNetworkId, FanId, Created, Gender, Banned,
                       DummyNetworkId, Modified, CustomerId, GoogleNetworkId, FacebookNetworkId, Birthday,
                       GameCenterNetworkId, Data, Id, NetworksInfo))

struct LoginPlayerRequest {
    std::string VantorSdkVersion, ApiKey;
    // Sends the UTC offset in raw seconds. The rounding and range check of GetUtcOffsetInMinutes
    // are not applied by storing it here.
    Model::AppEnv AppEnv;
    Session::Network Network;
    // A caller has to opt in to registration; by default an unknown player is not to be created.
    bool RegisterIfNotFound = false;
};
BOOST_DESCRIBE_STRUCT(LoginPlayerRequest, (), (VantorSdkVersion, ApiKey, AppEnv, Network, RegisterIfNotFound))

struct LoginPlayerResponse : IResponse {
    std::string RefreshToken, AccessToken;
    bool SdkDebugLoggingEnabled = false;
    std::vector<int> Segments;
    PlayerInfo Player;
    // The lifetime applies to the access token. The refresh token has no such field here.
    int SessionId = 0, AccessTokenExpiresIn = 0;
};
BOOST_DESCRIBE_STRUCT(LoginPlayerResponse, (),
                      (RefreshToken, AccessToken, SdkDebugLoggingEnabled, Segments, Player, SessionId,
                       AccessTokenExpiresIn))

struct DeletePlayerRequest {
    std::string PlayerId;
};
BOOST_DESCRIBE_STRUCT(DeletePlayerRequest, (), (PlayerId))

struct DeletePlayerResponse : IResponse {};
// The empty description still makes the type usable by code that requires described types.
BOOST_DESCRIBE_STRUCT(DeletePlayerResponse, (), ())

struct AuthenticateRequest {
    std::string ApiKey;
};
BOOST_DESCRIBE_STRUCT(AuthenticateRequest, (), (ApiKey))

struct AuthenticateResponse : IResponse {
    std::string AppToken;
    std::int64_t Expires = 0;
};
BOOST_DESCRIBE_STRUCT(AuthenticateResponse, (), (AppToken, Expires))

} // namespace Korvane::Model::Session
