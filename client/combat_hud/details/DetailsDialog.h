#pragma once
#include "client/foundation/screens/UiBase.h"
#include "engine/ui/Button.h"
#include "model/abilities/Ability.h"
#include <span>

namespace Korvane::Combat {
class AbilityState;
class CombatantState;
} // namespace Korvane::Combat

namespace Korvane::Client {
class CharacterBar;
class DetailRow;
class ITinyMessengerService;
class Tab;

/// The health, status effects and abilities of one combatant. It refreshes itself at each turn start.
class DetailsDialog : public UiBase {
public:
    void Construct(ITinyMessengerService& messenger);
    /// Reads the combatant's state, so no action may be executing. The dialog must close before the battle is
    /// destroyed.
    void SetCombatant(const Combat::CombatantState& combatant);
    BOOST_DESCRIBE_CLASS(DetailsDialog, (UiBase), (), (),
                         (_characterName, _characterHealth, _characterBar, _tabs, _contentContainers, _closeButton,
                          _rowTemplate, _statusEffectsAnchor, _abilitiesAnchor, _noBuffDebuffText))

private:
    void InitializeInternal() override;
    void SetTab(int index);
    void ShowHeader();
    void ShowStatusEffects();
    void AddAbilities(Model::AbilityType type, std::span<const Combat::AbilityState> abilities);
    DetailRow& AddRow(const Ref<SceneObject>& anchor);

    Ref<Label> _characterName, _characterHealth;
    Ref<CharacterBar> _characterBar;
    std::vector<Ref<Tab>> _tabs;
    std::vector<Ref<SceneObject>> _contentContainers; // one for each tab
    Ref<Button> _closeButton;
    Template<DetailRow> _rowTemplate;
    Ref<SceneObject> _statusEffectsAnchor, _abilitiesAnchor, _noBuffDebuffText;

    const Combat::CombatantState* _combatantState = nullptr;
    std::vector<Ref<SceneObject>> _rows;
};

} // namespace Korvane::Client
