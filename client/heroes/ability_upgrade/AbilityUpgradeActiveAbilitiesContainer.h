#pragma once
#include "client/heroes/abilities/HeroScreenAbilitiesContainers.h"
#include "client/heroes/ability_upgrade/AbilityUpgradeActiveAbilityView.h"

namespace Korvane::Client {

/// Lists one hero's active abilities, of which one is selected. Its views are its own, not pooled.
class AbilityUpgradeActiveAbilitiesContainer : public HeroScreenAbilitiesContainerBase {
public:
    int LevelCap = 0; // read when the level bars are set

    /// The first call creates the views; later ones only set their level bars.
    void Set(AbilityStates abilityStates, const AbilityIcons& icons, const AbilityViewDelegates& delegates) override;
    /// Throws unless there is a view for each state.
    void SetAbilityLevels(AbilityStates abilityStates);
    void SelectAbilityView(const Common::Guid& abilityId);
    /// Shows a lock on all views but the first ones.
    void SetAbilitiesAvailable(std::size_t numberOfAbilities);
    BOOST_DESCRIBE_CLASS(AbilityUpgradeActiveAbilitiesContainer, (HeroScreenAbilitiesContainerBase), (LevelCap), (),
                         (_heroScreenAbilityViewBasePrefab))

private:
    using View = AbilityUpgradeActiveAbilityView;
    HeroScreenAbilityViewBase& CreateAbilityView() override;

    Template<View> _heroScreenAbilityViewBasePrefab;
};

} // namespace Korvane::Client
