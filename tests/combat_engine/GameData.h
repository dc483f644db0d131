#pragma once
#include "combat_engine/abilities/AbilitySteps.h"
#include "combat_engine/creation/CombatStateFactory.h"
#include "combat_engine/hybrid/CombatControllerFactory.h"
#include "common/data/ConfigHandler.h"

namespace Korvane::Combat {

/// A repository filled by the test.
template <class T, class TId> class InMemoryRepository : public IBlueprintRepository<T, TId> {
public:
    std::shared_ptr<const T> Add(std::shared_ptr<const T> item) { return _items[item->Id] = std::move(item); }

    std::shared_ptr<const T> Get(const TId& id) const override {
        const auto found = _items.find(id);
        return found == _items.end() ? nullptr : found->second;
    }
    std::vector<std::shared_ptr<const T>> GetRange(const std::vector<TId>& ids) const override {
        std::vector<std::shared_ptr<const T>> found;
        for (const auto& id : ids)
            if (auto item = Get(id)) found.push_back(std::move(item));
        return found;
    }
    std::vector<std::shared_ptr<const T>> GetAll() const override {
        const auto items = _items | std::views::values;
        return {items.begin(), items.end()};
    }
    std::vector<std::shared_ptr<const T>> GetByCriteria(const BlueprintCriteria&) const override { return {}; }

private:
    std::unordered_map<TId, std::shared_ptr<const T>> _items;
};

/// The game data needed to create battles. Ids are the GUIDs of the names.
struct GameData : IReadOnlyPlayerTeamRepository, IReadOnlyConfigHandler {
    InMemoryRepository<Character, Guid> Characters;
    InMemoryRepository<Ability, Guid> Abilities;
    InMemoryRepository<Dungeon, std::string> Dungeons;
    std::vector<std::shared_ptr<PlayerCombatant>> Team;
    Hybrid::HybridCombatConfig Config{Hybrid::CardDrawSettings{.BaseHandSize = 2, .ExtraCardsPerHero = 1}, 5};

    CombatStateFactory States{*this, Dungeons, Characters, Abilities};
    Hybrid::CombatControllerFactory HybridControllers{*this};

    /// Its steps may name the variable "p", whose values for the levels from 1 on are given.
    void AddAbility(Ability ability, std::string_view steps, const std::vector<const char*>& values = {}) {
        ability.Id = AsGuid(ability.Name);
        auto& variable = ability.Variables.emplace_back();
        variable.Id = AsGuid("p");
        variable.Name = "p";
        for (const auto* value : values)
            variable.Levels.emplace_back(int(variable.Levels.size()) + 1, AbilityNodeData(value));
        ability.Nodes = ReadAbilitySteps(steps, ability.Variables);
        Abilities.Add(std::make_shared<Ability>(std::move(ability)));
    }
    void AddCharacter(Character character, const std::vector<const char*>& abilities, const char* landing = "") {
        character.Id = AsGuid(character.Name);
        character.LandingAbilityId = AsGuid(landing);
        for (const auto* ability : abilities) character.ActiveAbilityIds.push_back(AsGuid(ability));
        Characters.Add(std::make_shared<Character>(std::move(character)));
    }
    /// Puts a hero into the player's team.
    PlayerCombatant& AddHero(const std::string& character) {
        const auto record = Characters.Get(AsGuid(character));
        auto& hero = *Team.emplace_back(std::make_shared<PlayerCombatant>());
        hero.Id = AsGuid("hero " + std::to_string(Team.size()));
        hero.CharacterId = record->Id;
        hero.Color = record->BaseColor;
        hero.Stats = record->BaseStats;
        return hero;
    }
    /// The names of the enemies, wave by wave.
    void AddDungeon(const std::string& id, const std::vector<std::vector<const char*>>& waves, int level = 1) {
        const auto dungeon = std::make_shared<Dungeon>();
        dungeon->Id = id;
        auto& added = dungeon->Waves.emplace();
        for (const auto& enemies : waves) {
            auto& wave = added.emplace_back();
            wave.Index = int(added.size());
            wave.Id = AsGuid(id + std::to_string(wave.Index));
            for (const auto* enemy : enemies) wave.Enemies.push_back({.NpcId = AsGuid(enemy), .NpcLevel = level});
        }
        Dungeons.Add(dungeon);
    }
    std::shared_ptr<CombatState> CreateBattle(const std::string& dungeonId, int seed = 1) {
        return States.Create({{.DungeonId = dungeonId}, AsGuid("team"), seed});
    }

    std::shared_ptr<PlayerTeam> Get(const Guid&) const override { return nullptr; }
    std::vector<std::shared_ptr<PlayerCombatant>> GetCombatants(const Guid&) const override { return Team; }

protected:
    std::shared_ptr<void> Find(const std::string&, const Type&) const override {
        return std::make_shared<Hybrid::HybridCombatConfig>(Config);
    }
};

} // namespace Korvane::Combat
