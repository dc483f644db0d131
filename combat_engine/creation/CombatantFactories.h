#pragma once
#include "combat_engine/state/CombatantState.h"
#include "model/Repositories.h"
#include "model/map/Dungeon.h"
#include <mutex>

namespace Korvane::Combat {

/// Creates combatant states. It reads a character and compiles its abilities once, for all battles.
class CombatantStateFactory {
public:
    CombatantStateFactory(const IReadOnlyCharacterRepository& characters, const IReadOnlyAbilityRepository& abilities)
        : _characters(characters), _abilities(abilities) {}

    /// Throws an ItemNotFoundException when the character is unknown.
    CombatantState Create(std::shared_ptr<const Combatant> combatant, CombatantType type);

private:
    struct CharacterData {
        std::shared_ptr<const Model::Character> Character;
        std::shared_ptr<const AbilityGraph> Landing; // may be null
        std::vector<std::shared_ptr<const AbilityGraph>> Active, Passive;
    };
    const CharacterData& Read(const Guid& characterId);

    const IReadOnlyCharacterRepository& _characters;
    const IReadOnlyAbilityRepository& _abilities;
    std::mutex _mutex;
    std::unordered_map<Guid, CharacterData> _known;
};

/// Creates the enemies of a wave and caches them across battles.
class NpcCombatantFactory {
public:
    explicit NpcCombatantFactory(const IReadOnlyCharacterRepository& characters) : _characters(characters) {}

    /// Skips enemies with an unknown character. The list lives as long as the factory.
    const std::vector<std::shared_ptr<const Combatant>>& Create(const Wave& wave);

private:
    const IReadOnlyCharacterRepository& _characters;
    std::mutex _mutex;
    std::unordered_map<Guid, std::vector<std::shared_ptr<const Combatant>>> _combatants;
};

} // namespace Korvane::Combat
