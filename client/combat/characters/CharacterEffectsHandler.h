#pragma once
#include <vector>

namespace Common {
class ISignalBusAdapter;
}
namespace Korvane::Combat {
class CombatantState;
}

namespace Korvane::Client {
class CharacterPresentation;
struct AbilityCardUseMessage;

/// Makes a hero flash when the player plays one of its cards, for as long as this object exists.
class CharacterEffectsHandler {
public:
    explicit CharacterEffectsHandler(Common::ISignalBusAdapter& signalBus);
    CharacterEffectsHandler(const CharacterEffectsHandler&) = delete;
    ~CharacterEffectsHandler();

    /// Throws an ArgumentException if the combatant has been added already.
    void AddCombatant(const Combat::CombatantState& combatant, CharacterPresentation& presentation);
    void RemoveCombatant(const Combat::CombatantState& combatant);

private:
    struct Entry {
        const Combat::CombatantState* combatant;
        CharacterPresentation* presentation;
    };
    void OnAbilityCardUseMessage(const AbilityCardUseMessage& message);

    Common::ISignalBusAdapter& _signalBus;
    std::vector<Entry> _combatants;
};

} // namespace Korvane::Client
