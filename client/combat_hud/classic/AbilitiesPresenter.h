#pragma once
#include "engine/scene/Component.h"

namespace Korvane::Combat {
class CombatantState;
}

namespace Korvane::Client {
using namespace Engine;
class AbilityButton;
class AbilityTooltipPresenter;
struct AutoCombatModel;

/// The row of ability buttons and their tooltip.
class AbilitiesPresenter : public Component {
public:
    void Initialize(std::shared_ptr<const AutoCombatModel> model);
    /// The row stays hidden in an automatic battle. The buttons pop in one after another.
    void Show(bool state);
    /// One button for each active ability; the others are hidden.
    void SetAbilities(const Combat::CombatantState& hero);
    BOOST_DESCRIBE_CLASS(AbilitiesPresenter, (Component), (), (), (_abilityButtons, _abilityTooltip))

private:
    std::vector<Ref<AbilityButton>> _abilityButtons;
    Ref<AbilityTooltipPresenter> _abilityTooltip;
    std::shared_ptr<const AutoCombatModel> _autoCombatModel;
};

} // namespace Korvane::Client
