#pragma once
#include "client/presentation/heroes/AbilityIconsLoader.h"
#include "engine/scene/Component.h"
#include <span>

namespace Korvane::Combat {
class AbilityState;
}

namespace Korvane::Client {
class AbilityButton;
class AbilityTooltipPresenter;
struct AutoCombatModel;

/// The row of ability buttons and their tooltip.
class AbilitiesPresenter : public Component {
public:
    /// An icon whose name is this and a number belongs to that ability, counted from 1.
    static constexpr std::string_view AbilityIconNamePrefix = "UI_CombatHUD_Icon_AbilityIcons";

    void Construct(const AbilityIconsLoader& icons) { _iconsLoader = &icons; }
    void Initialize(std::shared_ptr<const AutoCombatModel> model);
    /// The row stays hidden in an automatic battle. The buttons pop in one after another.
    void Show(bool state);
    void SetAbilities(const Character& character, std::span<const Combat::AbilityState> states);
    /// One button for each state; the others are hidden.
    void SetAbilityStates(std::span<const Combat::AbilityState> states);
    void SetAbilityIcons(const Character& character);
    void SetAbilityIcons(const AbilityIcons& icons);
    /// The position of the icon that is named for this button, else `index`.
    static std::size_t ValidateIconIndex(const AbilityIcons& icons, std::size_t index);
    BOOST_DESCRIBE_CLASS(AbilitiesPresenter, (Component), (), (), (_abilityButtons, _abilityTooltip))

private:
    void ShowAbilityTooltip(vec3 position, const Model::Ability& ability);

    std::vector<Ref<AbilityButton>> _abilityButtons;
    Ref<AbilityTooltipPresenter> _abilityTooltip;
    const AbilityIconsLoader* _iconsLoader = nullptr;
    std::shared_ptr<const AutoCombatModel> _autoCombatModel;
};

} // namespace Korvane::Client
