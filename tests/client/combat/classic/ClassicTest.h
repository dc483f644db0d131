#pragma once
#include "client/combat/classic/CombatClassicScene.h"
#include "client/combat/classic/CombatClassicScreen.h"
#include "client/foundation/scenes/DebugSceneContextProviderBase.h"
#include "client/services/battle/CombatModels.h"
#include "combat_engine/classic/CombatManager.h"
#include "engine/assets/Content.h"
#include "engine/ui/controls/Button.h"
#include "tests/client/combat/BattlefieldTest.h"

namespace Korvane::Client {

/// Plays the real Classic scene by its buttons.
struct ClassicTest : BattlefieldTest {
    /// Enters through the scene's debug context provider, by default the dungeon that it names.
    void EnterClassic(const std::vector<std::string>& team = {"Bram", "Fenna", "Mogga"},
                      const std::string& dungeon = "") {
        auto& teams = GetService<TeamService>();
        CharacterModels heroes;
        for (const auto& name : team) heroes.push_back(GetService<ICharacterService>().GetByCharacterId(AsGuid(name)));
        Await(teams.SetCharactersInTeam(teams.GetPlayerTeam(), heroes));
        const auto context =
            Content::Get().Template("scenes/CombatClassic").Get<DebugSceneContextProviderBase>()->CreateContext();
        if (!dungeon.empty()) GetService<GlobalStateService>().CurrentDungeonIdState.Update(dungeon);
        GetService<IUiService>().CreateAndShow(UiId::LoadingOverlay);
        GetService<ISceneService>().LoadScene(SceneNames::CombatClassic, context);
        GetService<IUiService>().CloseAllExceptCurrent();
        WaitUntil("the enemies stand", [&] { return world.Find<CombatClassicScene>() && world.Find<CharacterBar>(); });
    }
    /// Starts the game and runs until the first choice against these waves.
    void BeginAgainst(std::string waves, const std::vector<std::string>& team) {
        BeginIn({{std::move(waves)}});
        EnterClassic(team, "arena0");
        WaitForChoice();
    }

    Combat::CombatState& Battle() {
        struct Scene : CombatClassicScene {
            using CombatClassicScene::state;
        };
        return (*world.Find<CombatClassicScene>().*&Scene::state)();
    }
    Combat::CombatantState& Current() { return *Battle().CurrentTurnOrder.CurrentCombatant; }
    Combat::CombatantState& Hero(std::size_t index) { return Battle().Players.Combatants.at(index); }
    Combat::CombatantState& Enemy(std::size_t index) {
        return Battle().Dungeon.CurrentWave()->Npcs.Combatants.at(index);
    }
    std::vector<Combat::Classic::CombatAction> Actions() { return Combat::Classic::GetCombatActions(Battle()); }
    static bool IsWon() { return IsOpen(UiId::VictoryScreen); }
    static AutoCombatModel& AutoCombat() { return *GetService<GlobalStateService>().AutoCombatModelState.TryGet(); }

    /// False once the battle is won. Waits for the strip to come to rest.
    bool WaitForChoice() {
        WaitUntil("a hero may act", [&] { return IsWon() || Sees("Ability0"); });
        if (IsWon()) return false;
        Wait(2);
        return true;
    }
    static std::string ButtonName(int index) { return "Ability" + std::to_string(index); }
    bool IsOffered(int index) { return Find(ButtonName(index))->Get<Button>()->interactable; }
    /// Taps a button and runs until the next choice. False once the battle is won.
    bool Choose(int index) {
        Tap(ButtonName(index));
        Wait(0.1);
        return WaitForChoice();
    }
    /// Keeps a battle going for as long as a test needs it.
    void HealEverybody() {
        for (auto* combatant : CombatantsOnField(Battle()))
            if (combatant->IsAlive())
                SetStat(*combatant, Stat::Health, int(combatant->CurrentStats.InitialStats.Health));
    }

    static vec2 PixelOf(const Combat::CombatantState& combatant) {
        return ScreenCenter(*ViewOf(combatant).Locators().HeadAnchor);
    }
    /// Calls `whileHeld` before the finger lifts.
    void Press(vec2 pixel, double seconds, const std::function<void()>& whileHeld = [] {}) {
        Touch(Touch::Phase::Began, pixel);
        Wait(seconds);
        whileHeld();
        Touch(Touch::Phase::Ended, pixel);
        Frame();
    }
    void OpenDetails(const Combat::CombatantState& combatant) { Press(PixelOf(combatant), 2.6); }
};

} // namespace Korvane::Client
