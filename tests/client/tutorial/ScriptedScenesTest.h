#pragma once
#include "client/combat/hud/bars/CharacterBar.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/services/roster/ICharacterService.h"
#include "client/tutorial/ObjectTagService.h"
#include "engine/ui/controls/Button.h"
#include "tests/client/HandPlayer.h"
#include "tests/client/TutorialApp.h"

namespace Korvane::Client {

/// For tests of the tutorial's own scenes.
struct ScriptedScenesTest : TutorialTest {
    HandPlayer hand{*this};

    static bool IsLoaded(const std::string& scene) { return GetService<ISceneService>().IsSceneLoaded(scene); }
    /// Ends the `Dummy` at which a test's script pauses, and runs to the next one.
    void GoOn() {
        tutorial().Advance(*tutorial().GetCurrentStepBehaviour());
        WaitForBehaviour(FtueStepBehaviourType::Dummy);
    }

    /// `side` is "Player" or "Npc".
    static CharacterBar& BarOf(const std::string& side, int index) {
        return *GetObjectByTag(side + "CharacterHealthBar" + std::to_string(index)).GetInParents<CharacterBar>();
    }
    static int MeterOf(int hero) {
        const auto dots = BarOf("Player", hero).object().GetAllInChildren<Toggle>(true);
        return int(std::ranges::count_if(dots, [](const auto& dot) { return dot->on(); }));
    }
    static int FullHealthOf(const std::string& hero) {
        return int(GetService<ICharacterService>().Get(AsGuid(hero))->Blueprint->BaseStats.Health);
    }
    /// Of all bars that are shown, in ascending order.
    std::vector<int> ShownHealth() {
        std::vector<int> health;
        for (const auto& bar : world.FindAll<CharacterBar>())
            if (bar->object().ActiveInScene()) health.push_back(int(bar->CurrentHealth()));
        std::ranges::sort(health);
        return health;
    }
    std::ptrdiff_t CountRequests(const std::string& request) {
        return std::ranges::count(gateway->Requests(), request);
    }
};

} // namespace Korvane::Client
