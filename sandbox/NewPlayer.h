#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace Korvane::Sandbox {

struct GameData;
struct Player;

/// Makes a player who has just begun, or has come as far as a test needs:
/// `NewPlayer().Level(7).Finished("meadow_06").Owns("Drubb", {.level = 4}).Has("currency_hard", 500)`.
class NewPlayer {
public:
    struct Hero {
        int level = 1, tier = 1;
        int stars = 0; // those of a new hero when 0
    };
    NewPlayer& Level(int level);
    /// That place on the map and all before it.
    NewPlayer& Finished(const std::string& nodeId, int rating = 3);
    /// The hero joins the team while there is room.
    NewPlayer& Owns(const std::string& heroName, Hero hero);
    NewPlayer& Owns(const std::string& heroName) { return Owns(heroName, Hero()); }
    NewPlayer& Has(const std::string& resourceId, std::int64_t amount);

    /// All chance that this player meets follows from the seed.
    Player Create(const GameData& data, int seed) const;

private:
    NewPlayer& Then(std::function<void(Player&)> change);
    std::vector<std::function<void(Player&)>> _changes;
};

} // namespace Korvane::Sandbox
