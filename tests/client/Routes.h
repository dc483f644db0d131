#pragma once
#include "client/foundation/screens/UiId.h"
#include "sandbox/NewPlayer.h"
#include <string>
#include <vector>

namespace Korvane::Client {

/// A screen or dialog, and the taps that lead to it from the hub's home view, as paths for `Navigator::Tap`.
struct Route {
    UiId screen;
    std::vector<std::string> taps;
};

/// All that taps alone open, without spending anything. They need a player of level 4 with Breakfast for a battle,
/// some Buttons, three stars in the first dungeon, and the first island as its home.
const std::vector<Route>& GetRoutes();
/// A player who can take every route.
Sandbox::NewPlayer GetPlayerForRoutes();

} // namespace Korvane::Client
