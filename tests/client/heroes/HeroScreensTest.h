#pragma once
#include "client/foundation/screens/IUiService.h"
#include "client/heroes/collection/HeroCollectionListItem.h"
#include "client/services/roster/ICharacterService.h"
#include "tests/client/map/DungeonUiTest.h"

namespace Korvane::Client {
using Sandbox::NewPlayer;

/// Walks from the hub through the collection to a hero.
struct HeroScreensTest : DungeonUiTest {
    /// Can pay for Bram's next level, star and mastery, each exactly once.
    static NewPlayer ReadyForBram() {
        return NewPlayer()
            .Level(2)
            .Has("token_bram", 15)
            .Has("ascension_color_blue", 4)
            .Has("ascension_race_human", 3)
            .Has("ascension_role_tank", 3)
            .Has("ascension_catalyst", 1);
    }

    static IUiService& ui() { return GetService<IUiService>(); }
    static SceneObject& In(UiId screen, const std::string& path) { return *ui().GetById(screen)->object().Find(path); }
    static const PlayerCombatant& Combatant(const std::string& name) { return *Hero(name)->PlayerCombatant.Value(); }

    /// The hero's card in the collection.
    static SceneObject& Card(const std::string& name) {
        for (const auto& card : In(UiId::HeroCollectionScreen, "Cards").GetAllInChildren<HeroCollectionListItem>(true))
            if (card->CharacterModel == Hero(name)) return card->object();
        throw KeyNotFoundException(name);
    }
    void OpenCollection() {
        Wait(0.5);
        TapAndWait("HeroesButton");
    }
    void OpenHero(const std::string& name) {
        if (!IsOpen(UiId::HeroCollectionScreen)) OpenCollection();
        TapAt(ScreenCenter(Card(name)));
        WaitFor("HeroPicture", 5);
        Wait(0.7);
    }
};

} // namespace Korvane::Client
