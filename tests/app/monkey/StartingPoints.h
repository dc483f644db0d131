#pragma once
#include "tests/client/TutorialApp.h"

namespace Korvane::Client {

/// Where the monkey takes over.
struct StartingPoint {
    std::string name;
    /// Gets a game that has just been launched, with the store's popups off.
    std::function<void(TutorialApp&)> walkThere;
    std::function<void(Sandbox::GatewayOptions&)> setUpGateway = [](auto&) {};
    bool isInTutorial = false;
};
inline void PrintTo(const StartingPoint& start, std::ostream* out) { *out << start.name; }

/// One on each screen and dialog, and some inside the tutorial.
std::vector<StartingPoint> GetStartingPoints();
StartingPoint AfterLessons(int count);

} // namespace Korvane::Client
