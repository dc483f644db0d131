#pragma once
#include "common/http/HttpTransport.h"
#include "model/platform/AppEnv.h"

namespace Korvane::Model {

/// Exchanges the platform's access token for the gateway's bearer token.
struct AuthRequest {
    std::string AccessToken;
    std::optional<Model::AppEnv> AppEnv;
};
BOOST_DESCRIBE_STRUCT(AuthRequest, (), (AccessToken, AppEnv))

struct AuthResponse : IResponse {
    std::string Bearer, VantorRefreshToken;
};
BOOST_DESCRIBE_STRUCT(AuthResponse, (), (Bearer, VantorRefreshToken))

} // namespace Korvane::Model
