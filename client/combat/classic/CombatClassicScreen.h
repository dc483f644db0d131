#pragma once
#include "client/combat/screen/CombatScreenBase.h"

namespace Korvane::Combat {
class CombatantState;
}

namespace Korvane::Client {
class AbilitiesPresenter;
class AutoCombatAiModePresenter;
class AutoCombatInputModePresenter;
class CombatSpeedPresenter;
class TurnOrderPresenter;

/// The controls of a Classic battle: the turn order, the ability buttons, auto play and speed.
class CombatClassicScreen : public CombatScreenBase {
public:
    TurnOrderPresenter& TurnOrder() const;
    /// Offers the hero's abilities, unless the battle is automatic.
    void SetCombatantInfo(const Combat::CombatantState& hero) const;
    void HideCombatantInfo() const;
    /// Hides the speed button and the auto play controls.
    void HideCombatSpeedInfo() const;
    /// Clears the screen for the battle's outcome.
    void HideControls() const;
    BOOST_DESCRIBE_CLASS(CombatClassicScreen, (CombatScreenBase), (), (),
                         (_abilitiesPresenter, _autoCombatAiPresenter, _turnOrderPresenter,
                          _autoCombatInputModePresenter, _combatSpeedPresenter))

private:
    void InitializeInternal() override;

    Ref<AbilitiesPresenter> _abilitiesPresenter;
    Ref<AutoCombatAiModePresenter> _autoCombatAiPresenter;
    Ref<TurnOrderPresenter> _turnOrderPresenter;
    Ref<AutoCombatInputModePresenter> _autoCombatInputModePresenter;
    Ref<CombatSpeedPresenter> _combatSpeedPresenter;
};

} // namespace Korvane::Client
