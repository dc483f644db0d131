#pragma once
#include "model/platform/AppEnv.h"

namespace Korvane::Model {

/// Exchanges the platform's access token for the gateway's bearer token.
struct AuthRequest {
    std::string AccessToken;
    std::optional<Model::AppEnv> AppEnv;
};
BOOST_DESCRIBE_STRUCT(AuthRequest, (), (AccessToken, AppEnv))

struct AuthResponse {
    std::string Bearer, VantorRefreshToken;
};
BOOST_DESCRIBE_STRUCT(AuthResponse, (), (Bearer, VantorRefreshToken))

} // namespace Korvane::Model
