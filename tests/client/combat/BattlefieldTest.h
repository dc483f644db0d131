#pragma once
#include "client/combat/CombatService.h"
#include "client/combat/CombatStateExtension.h"
#include "client/combat/characters/CharacterPresentation.h"
#include "client/combat/input/AbilityCardMessages.h"
#include "client/combat/scene/CombatHybridScene.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/services/roster/ICharacterService.h"
#include "client/services/roster/TeamService.h"
#include "combat_engine/manager/CombatManagerBase.h"
#include "common/data/Files.h"
#include "common/events/SignalBus.h"
#include "engine/animation/animator/Animator.h"
#include "engine/assets/Content.h"
#include "tests/client/Game.h"
#include "tests/common/GameDataScope.h"
#include <boost/algorithm/string/case_conv.hpp>
#include <fmt/format.h>

namespace Korvane::Client {

/// Plays the real battle scene. A test chooses the waves and, by changing the engine's hands, the abilities; so the
/// gateway would not accept such a battle as won.
struct BattlefieldTest : GameplayTest {
    struct Arena {
        std::string waves; // as in the game data: "bb/D"
        std::string environment = "Meadow";
    };
    static constexpr const char* Heroes[] = {"Bram", "Fenna",  "Mogga", "Drubb", "Tilly", "Orlo",
                                             "Jory", "Grunda", "Liss",  "Hedda", "Ugmar", "Ismene"};

    /// Starts the game with all heroes, and with the dungeons "arena0", "arena1" and so on.
    void BeginIn(const std::vector<Arena>& arenas) {
        std::string dungeons;
        for (std::size_t i = 0; i < arenas.size(); ++i)
            dungeons +=
                fmt::format(R"({{ "Id": "arena{}", "Name": "Arena", "Waves": "{}", "Environment": "{}", "Level": 1,
                                         "Loot": [{{ "Amount": [1, 1], "Always": ["item_xp_potion"] }}],
                                         "Cost": {{ "ResourceId": "energy_campaign", "ResourceAmount": 1 }} }},)",
                            i, arenas[i].waves, arenas[i].environment);
        ReplaceFile(_extraData.path / "dungeons.json", "[" + dungeons + "]");
        if (GameDataScope::HasTestData()) AnimateAbilitiesOfTestData();
        Sandbox::NewPlayer player;
        player.Has("energy_campaign", 1000);
        for (const auto* hero : std::span(Heroes).subspan(3)) player.Owns(hero);
        BeginWith({.extraData = {_extraData.path}, .seed = 1, .player = player});
    }

    /// Runs until the enemies stand. The first hero of the team leads.
    void Enter(const std::string& dungeon, const std::vector<std::string>& team = {"Bram", "Fenna", "Mogga"}) {
        auto& teams = GetService<TeamService>();
        CharacterModels heroes;
        for (const auto& name : team) heroes.push_back(GetService<ICharacterService>().GetByCharacterId(AsGuid(name)));
        Await(teams.SetCharactersInTeam(teams.GetPlayerTeam(), heroes));
        auto& global = GetService<GlobalStateService>();
        global.CurrentDungeonIdState.Update(dungeon);
        global.PlayerTeamIdState.Update(teams.GetPlayerTeam()->Team()->Id);
        GetService<IUiService>().CreateAndShow(
            UiId::LoadingOverlay, {}, {},
            {Callback::NoOwner(), [] { GetService<ISceneService>().LoadScene(SceneNames::CombatHybrid); }});
        WaitUntil("the enemies stand", [&] { return world.Find<CombatHybridScene>() && world.Find<CharacterBar>(); });
        _turnStarted = State().Manager->TurnStarted.Subscribe([this](auto&) { ForceEnemyAbility(); });
    }

    /// Runs until the hub is back.
    void Leave() {
        GetService<ITinyMessengerService>().Publish(ButtonEventMessage(ButtonIds::GoToLevelSelectScreen));
        WaitUntil("the hub is back", [] {
            return GetService<ISceneService>().IsSceneLoaded(SceneNames::Main) && !IsOpen(UiId::LoadingOverlay);
        });
    }

    Combat::CombatState& State() {
        struct Scene : CombatHybridScene {
            using CombatHybridScene::state;
        };
        return (*world.Find<CombatHybridScene>().*&Scene::state)();
    }
    static CombatModel& Model() { return GetService<CombatService>().CombatModel; }
    Combat::CombatantState& Hero(std::size_t index) { return State().Players.Combatants.at(index); }
    Combat::CombatantState& Enemy(std::size_t index) {
        return State().Dungeon.CurrentWave()->Npcs.Combatants.at(index);
    }
    static CharacterBar& BarOf(const Combat::CombatantState& combatant) {
        return *GetPresentation(combatant).HealthBar;
    }
    static CharacterView& ViewOf(const Combat::CombatantState& combatant) {
        return *GetPresentation(combatant).Transform().Get<CharacterView>();
    }
    static std::string MotionOf(const Combat::CombatantState& combatant) {
        return ViewOf(combatant).Animator().state();
    }

    void WaitForTurn() {
        Frame();
        WaitUntil("the player may act", [&] { return Model().CanPlayCard && IsPlayerTurn(State()); });
    }
    /// Plays the hero's ability with one star, whatever is in the hand.
    void Play(Combat::CombatantState& hero, std::string_view abilityName) {
        auto& card = State().Players.Hand.at(0);
        SetAbility(card, hero, abilityName);
        const auto id = card.Id;
        GetService<SignalBus>().Fire(AbilityCardUseMessage{id});
        WaitUntil("the card is played", [&] { // one without a show may be over within a frame
            return !Model().CanPlayCard || std::ranges::count(State().Players.Hand, id, &Combat::Hybrid::Card::Id) == 0;
        });
    }
    /// Ends the player's turn. In theirs the enemies play only this ability of the first enemy, or nothing.
    void EndTurn(std::string enemyAbility = "") {
        _enemyAbility = std::move(enemyAbility);
        GetService<SignalBus>().Fire(AbilityCardUseMessage());
        WaitUntil("the turn has ended", [] { return !Model().CanPlayCard; });
    }
    /// Changes a stat without any event.
    static void SetStat(Combat::CombatantState& combatant, Stat stat, int value) {
        Combat::StatusEffectState cause;
        cause.Target = cause.DamagedCombatant = &combatant;
        combatant.CurrentStats.SetStat(cause, stat, FixedPoint(value));
    }

private:
    /// A hero's animations go by position, so they must follow the cards that `tests/data/` gives it.
    static void AnimateAbilitiesOfTestData() {
        // "Grandmother's Chilli" is animated in "GrandmothersChilli".
        const auto pathOf = [](const char* folder, const json::value& ability) {
            std::string path = fmt::format("abilities/{}/", folder);
            bool beginsWord = true;
            for (const char each : ability.as_string()) {
                if (std::isalpha(each)) path += beginsWord ? char(std::toupper(each)) : each;
                beginsWord = each == ' ';
            }
            return path;
        };
        const auto heroes = ParseJson("heroes", ReadFile("tests/data/heroes.json").value());
        for (const auto& hero : heroes.as_array()) {
            const std::string name(hero.at("Name").as_string());
            const auto bundle = "bundles/" + boost::to_lower_copy(name.substr(0, name.find(' '))) + "3d";
            const auto visual = bundle + "/ID_Character_Visual";
            auto content = ParseJson(visual, ReadFile(Content::Get().folder / (visual + ".json")).value());
            auto& timelines = content.at("TimelineChooser").as_object();
            const auto& abilities = hero.at("ActiveAbilityIds").as_array();
            timelines["_attackTimeline"] = pathOf("cards", abilities[0]);
            timelines["_abilityTimelines"] = {pathOf("cards", abilities[1]), pathOf("cards", abilities[2]),
                                              pathOf("ultimates", abilities[3])};
            const auto landing = pathOf("landings", hero.at("LandingAbilityId"));
            timelines["_landingTimeline"] = landing;
            timelines["_shortLandingTimeline"] = landing + "Short";
            Content::Get().Preload({.parsed = {{visual, content}}});
        }
    }
    static void SetAbility(Combat::Hybrid::Card& card, Combat::CombatantState& owner, std::string_view name) {
        const auto ability = std::ranges::find(owner.ActiveAbilities, name, [](auto& it) { return it.Ability->Name; });
        if (ability == owner.ActiveAbilities.end()) throw ArgumentException("No such ability.", "name");
        card = {card.Id, &owner, ability->Ability.get()};
    }
    void ForceEnemyAbility() {
        if (IsPlayerTurn(State()) || !_enemyAbility) return;
        auto& enemies = State().Dungeon.CurrentWave()->Npcs;
        enemies.Moves = 1;
        enemies.Hand.resize(_enemyAbility->empty() ? 0 : 1);
        for (auto& card : enemies.Hand) SetAbility(card, Enemy(0), *_enemyAbility);
        _enemyAbility.reset();
    }

    TempFolder _extraData;
    std::optional<std::string> _enemyAbility;
    Subscription _turnStarted;
};

} // namespace Korvane::Client
