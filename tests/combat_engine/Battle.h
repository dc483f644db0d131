#pragma once
#include "combat_engine/classic/CombatManager.h"
#include "combat_engine/hybrid/CombatManager.h"
#include "common/lists/Lists.h"
#include "tests/combat_engine/GameData.h"
#include "tests/combat_engine/TestBattle.h"

namespace Korvane::Combat {

/// Fighters and abilities of one line each.
struct SmallWorld : GameData {
    SmallWorld() { Define("Hit", "hit(SelectedEnemy, 10)"); }

    void Define(const char* name, const char* steps, Ability ability = {}) {
        ability.Name = name;
        AddAbility(std::move(ability), steps, {"0.5"});
    }
    void Hero(const char* name, const std::vector<const char*>& abilities, const char* landing = "", int speed = 50) {
        Enemy(name, abilities, landing, speed);
        AddHero(name);
    }
    /// Named later by the waves of a dungeon.
    void Enemy(const char* name, const std::vector<const char*>& abilities, const char* landing = "", int speed = 50) {
        AddCharacter({.Name = name, .BaseStats = {.Health = 100, .Attack = 10, .Speed = speed}}, abilities, landing);
    }
};

/// A battle that writes down what it reports. Chance gives what the test puts in, then always the highest value.
template <class Manager> struct Battle {
    std::shared_ptr<CombatState> State;
    Manager Engine;
    std::vector<std::string> Events;

    template <class... Settings>
    explicit Battle(GameData& data, const std::string& dungeon, const Settings&... settings)
        : State(data.CreateBattle(dungeon)), Engine(data.States, settings...) {
        State->Random = std::make_unique<ScriptedRandom>();
        State->CurrentTurnOrder.Random = State->Random.get();
        Write(Engine.WaveStarted, "wave");
        Write(Engine.TurnStarted, "turn");
        Write(Engine.TurnCompleted, "turn ends");
        Write(Engine.WaveCompleted, "wave ends");
        Write(Engine.CombatCompleted, "won");
        Write(Engine.PlayerTeamDead, "lost");
        Listen(Engine.AbilityExecuting, [this](const auto&) {
            const auto& user = *State->CurrentTurnOrder.CurrentCombatant;
            Events.push_back(user.Character->Name + " " + user.CurrentAbility->Ability->Name);
        });
        Listen(Engine.StatsModified, [this](const StatsModifiedEventArgs& args) {
            if (args.Stat == Stat::Health) Events.push_back(args.Target->Character->Name + " " + ToText(args.Delta));
        });
        Engine.Initialize(State);
    }

    ScriptedRandom& Random() { return static_cast<ScriptedRandom&>(*State->Random); }
    CombatantState& operator[](std::string_view name) {
        for (auto* team : {&State->Players,
                           &State->Dungeon.AllWaves[std::size_t(std::max(0, State->Dungeon.CurrentWaveIndex))].Npcs})
            for (auto& fighter : team->Combatants)
                if (fighter.Character->Name == name) return fighter;
        throw std::runtime_error("Nobody is called " + std::string(name));
    }
    Guid Id(std::string_view name) { return (*this)[name].Combatant->Id; }
    void Set(std::string_view name, Stat stat, FixedPoint value) {
        StatusEffectState given;
        given.Target = &(*this)[name];
        given.Target->CurrentStats.SetStat(given, stat, value);
        Events.clear();
    }
    /// What has happened since the last call.
    std::string Told() { return JoinToString(std::exchange(Events, {}), ", "); }

    template <class Args> void Listen(CombatEvent<Args>& event, auto handler) {
        _subscriptions.push_back(event.Subscribe(std::move(handler)));
    }

private:
    void Write(CombatEvent<CombatEventArgs>& event, const char* what) {
        Listen(event, [this, what](const auto&) { Events.push_back(what); });
    }
    std::vector<Subscription> _subscriptions;
};

} // namespace Korvane::Combat
