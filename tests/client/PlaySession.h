#pragma once
#include "client/services/roster/ICharacterService.h"
#include "tests/client/Game.h"

namespace Korvane::Client {

/// A game that is played through its services.
struct PlaySession : Game {
    using Game::Game;

    CharacterModels Heroes(std::initializer_list<const char*> names);
    /// Wins the node's battle on the gateway and applies the results.
    void Win(const std::string& nodeId);
};

} // namespace Korvane::Client
