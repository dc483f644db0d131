#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace Korvane::Sandbox {

struct GameData;
struct Player;

/// Builds a new player, optionally with progress for a test:
/// `NewPlayer().Level(7).Finished("meadow_06").Owns("Drubb", {.level = 4}).Has("currency_hard", 500)`.
class NewPlayer {
public:
    struct Hero {
        int level = 1, tier = 1;
        int stars = 0; // 0 keeps a new hero's default
    };
    /// Also gives the experience that the level requires.
    NewPlayer& Level(int level);
    /// Completes that map node and all before it.
    NewPlayer& Finished(const std::string& nodeId, int rating = 3);
    NewPlayer& FinishedCampaign();
    /// Also adds the hero to the team if a slot is free.
    NewPlayer& Owns(const std::string& heroName, Hero hero);
    NewPlayer& Owns(const std::string& heroName) { return Owns(heroName, Hero()); }
    NewPlayer& Has(const std::string& resourceId, std::int64_t amount);

    /// The seed determines all of this player's random rolls.
    Player Create(const GameData& data, int seed) const;

private:
    NewPlayer& AddChange(std::function<void(Player&)> change);
    std::vector<std::function<void(Player&)>> _changes;
};

} // namespace Korvane::Sandbox
