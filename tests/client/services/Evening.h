#pragma once
#include "client/heroes/roster/ICharacterService.h"
#include "client/map/nodes/MapNodeService.h"
#include "gateway/clients/DebugClient.h"
#include "model/resources/Loot.h"
#include "tests/client/Game.h"

namespace Korvane::Client {

/// A game that is played through its services.
struct Evening : Game {
    using Game::Game;

    std::shared_ptr<CharacterModel> Hero(const std::string& name) {
        return The<ICharacterService>().GetByCharacterId(AsGuid(name));
    }
    CharacterModels Heroes(std::initializer_list<const char*> names) {
        CharacterModels heroes;
        for (const auto* name : names) heroes.push_back(Hero(name));
        return heroes;
    }
    /// As after a battle.
    void Win(const std::string& nodeId) {
        const Gateway::DebugClient gateway(The<IHttpClient>());
        const auto loot = Await(gateway.PlayDungeonsAsync(std::vector{nodeId}));
        The<IResourceFacade>().UpdateWithResults(loot.AffectedResources, AnalyticsEventSource::LevelComplete);
        Await(The<MapNodeService>().ResolveDungeon(nodeId));
    }
};

} // namespace Korvane::Client
