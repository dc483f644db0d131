/*
 * Runs whole battles for tests with either the classic or the hybrid combat manager. A test first
 * fills a SimpleGameData, then builds a Battle for one of its dungeons. The Battle swaps in a
 * scripted random source, subscribes to the engine's events and only then initializes the engine.
 * What happens afterwards is collected as text in Events until TakeEvents or Set clears it.
 */
#pragma once
#include "combat_engine/classic/CombatManager.h"
#include "combat_engine/hybrid/CombatManager.h"
#include "common/lists/Lists.h"
#include "tests/combat_engine/GameData.h"
#include "tests/combat_engine/TestBattle.h"

namespace Korvane::Combat {

/// Game data with one-line helpers for defining combatants and abilities.
struct SimpleGameData : GameData {
    SimpleGameData() { Define("Hit", "hit(SelectedEnemy, 10)"); }

    // The name replaces the one in the ability, so callers only fill in the other fields they
    // need.
    void Define(const char* name, const char* steps, Ability ability = {}) {
        ability.Name = name;
        AddAbility(std::move(ability), steps, {"0.5"});
    }
    void Hero(const char* name, const std::vector<const char*>& abilities, const char* landing = "", int speed = 50) {
        Enemy(name, abilities, landing, speed);
        AddHero(name);
    }
    /// Dungeon waves refer to it by name.
    void Enemy(const char* name, const std::vector<const char*>& abilities, const char* landing = "", int speed = 50) {
        // With a base health of 100, health values in tests can be read as percentages.
        AddCharacter({.Name = name, .BaseStats = {.Health = 100, .Attack = 10, .Speed = speed}}, abilities, landing);
    }
};

/// A battle that logs its events. It uses a ScriptedRandom.
template <class Manager> struct Battle {
    std::shared_ptr<CombatState> State;
    Manager Engine;
    std::vector<std::string> Events;

    // The settings are passed on to the manager's constructor, as with HybridControllers for the
    // hybrid one.
    template <class... Settings>
    explicit Battle(GameData& data, const std::string& dungeon, const Settings&... settings)
        : State(data.CreateBattle(dungeon)), Engine(data.States, settings...) {
        State->Random = std::make_unique<ScriptedRandom>();
        State->CurrentTurnOrder.Random = State->Random.get();
        LogAs(Engine.WaveStarted, "wave");
        LogAs(Engine.TurnStarted, "turn");
        LogAs(Engine.TurnCompleted, "turn ends");
        LogAs(Engine.WaveCompleted, "wave ends");
        LogAs(Engine.CombatCompleted, "won");
        LogAs(Engine.PlayerTeamDead, "lost");
        // The handlers capture this, so a Battle must not be copied or moved.
        Listen(Engine.AbilityExecuting, [this](const auto&) {
            const auto& user = *State->CurrentTurnOrder.CurrentCombatant;
            Events.push_back(user.Character->Name + " " + user.CurrentAbility->Ability->Name);
        });
        Listen(Engine.StatsModified, [this](const StatsModifiedEventArgs& args) {
            if (args.Stat == Stat::Health) Events.push_back(args.Target->Character->Name + " " + ToText(args.Delta));
        });
        // Comes last so that the random source and the log are in place before the engine starts
        // to work with the state.
        Engine.Initialize(State);
    }

    // The cast is only valid while State->Random is still the object set in the constructor.
    ScriptedRandom& Random() { return static_cast<ScriptedRandom&>(*State->Random); }
    // Searches the players, then the current wave, and throws for fighters of other waves. A
    // negative wave index counts as the first wave.
    CombatantState& operator[](std::string_view name) {
        for (auto* team : {&State->Players,
                           &State->Dungeon.AllWaves[std::size_t(std::max(0, State->Dungeon.CurrentWaveIndex))].Npcs})
            for (auto& fighter : team->Combatants)
                if (fighter.Character->Name == name) return fighter;
        throw std::runtime_error("Nobody is called " + std::string(name));
    }
    Guid Id(std::string_view name) { return (*this)[name].Combatant->Id; }
    // Clearing the log hides the event of this change, but it also drops earlier events that
    // haven't been taken yet.
    void Set(std::string_view name, Stat stat, FixedPoint value) {
        StatusEffectState cause;
        cause.Target = &(*this)[name];
        cause.Target->CurrentStats.SetStat(cause, stat, value);
        Events.clear();
    }
    /// Returns and clears the event log.
    std::string TakeEvents() { return JoinToString(std::exchange(Events, {}), ", "); }

    template <class Args> void Listen(CombatEvent<Args>& event, auto handler) {
        _subscriptions.push_back(event.Subscribe(std::move(handler)));
    }

private:
    // Only the pointer is captured, so the text must live as long as the battle, as a literal
    // does.
    void LogAs(CombatEvent<CombatEventArgs>& event, const char* what) {
        Listen(event, [this, what](const auto&) { Events.push_back(what); });
    }
    // Declared last and therefore destroyed first, while the engine and the log that the handlers
    // use still exist.
    std::vector<Subscription> _subscriptions;
};

} // namespace Korvane::Combat
