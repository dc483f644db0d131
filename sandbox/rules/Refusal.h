#pragma once
#include "common/errors/Errors.h"
#include <string>

namespace Korvane::Sandbox {

/// Why a request is turned down. It reaches the client; nothing has changed then. Every other exception is a fault of
/// ours.
struct Refusal : Common::Exception {
    Refusal(int status, std::string name, const std::string& message)
        : Exception(message), Status(status), Name(std::move(name)) {}
    int Status;
    std::string Name;
};

inline Refusal Malformed() { return {400, "FormatException", "Malformed request."}; }
inline Refusal Missing(const std::string& name) { return {400, "ArgumentNullException", name + " is missing."}; }
inline Refusal NotValid(const std::string& name) { return {400, "ArgumentException", name + " is not valid."}; }
inline Refusal NotFound(const std::string& kind, const std::string& id) {
    return {404, "KeyNotFoundException", kind + " '" + id + "' not found."};
}
/// A rule of the game says no.
inline Refusal Forbidden(const std::string& message) { return {403, "ForbiddenException", message}; }

} // namespace Korvane::Sandbox
