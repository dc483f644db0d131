#pragma once
#include "common/errors/Errors.h"
#include <string>

namespace Korvane::Sandbox {

/// A rejected request. It is sent to the client and leaves the player unchanged. Any other exception is an internal
/// error.
struct RequestError : Common::Exception {
    RequestError(int status, std::string name, const std::string& message)
        : Exception(message), Status(status), Name(std::move(name)) {}
    int Status;
    std::string Name;
};

inline RequestError Malformed() { return {400, "FormatException", "Malformed request."}; }
inline RequestError Missing(const std::string& name) { return {400, "ArgumentNullException", name + " is missing."}; }
inline RequestError NotValid(const std::string& name) { return {400, "ArgumentException", name + " is not valid."}; }
inline RequestError NotFound(const std::string& kind, const std::string& id) {
    return {404, "KeyNotFoundException", kind + " '" + id + "' not found."};
}
inline RequestError Unauthorized() { return {401, "UnauthorizedAccessException", "Sign in first."}; }
/// The request violates a game rule.
inline RequestError Forbidden(const std::string& message) { return {403, "ForbiddenException", message}; }

} // namespace Korvane::Sandbox
