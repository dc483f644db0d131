#pragma once
#include <filesystem>
#include <string>

namespace Korvane {

/// The client's files below `folder`. A player's account, tutorial and home island belong to one server, so each has a
/// folder of its own; an empty address stands for the local gateway. Call it at every start: it also moves an account
/// that an older version kept in the one folder for all.
std::filesystem::path ClientFolder(const std::filesystem::path& folder, const std::string& server);

} // namespace Korvane
