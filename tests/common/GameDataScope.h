#pragma once
#include <stdlib.h>
#include <string>

namespace Common {

/// In tests a gateway has the heroes, dungeons and prices of `tests/data/` instead of the game's. While this exists,
/// new gateways have the game's own.
struct GameDataScope {
    GameDataScope() { unsetenv(Variable); }
    ~GameDataScope() {
        if (!_folder.empty()) setenv(Variable, _folder.c_str(), 1);
    }
    GameDataScope(const GameDataScope&) = delete;

    static bool HasTestData() { return getenv(Variable); }

private:
    static constexpr const char* Variable = "KORVANE_EXTRA_DATA";
    const std::string _folder = HasTestData() ? getenv(Variable) : ""; // empty in a benchmark and in another scope
};

} // namespace Common
