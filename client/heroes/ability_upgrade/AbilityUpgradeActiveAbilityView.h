#pragma once
#include "client/heroes/abilities/HeroScreenAbilityViews.h"
#include "common/numbers/Guid.h"

namespace Korvane::Client {

/// An active ability that can be selected for an upgrade.
class AbilityUpgradeActiveAbilityView : public HeroScreenAbilityViewBase {
public:
    void Initialize() override;
    void OnPulledFromPool() override { ShowAbilityLevels(); }
    const Common::Guid& AbilityId() const;

    void SetAbilityLevels(int abilityLevel, int abilityCap);
    void ShowAbilityLevels() { _heroScreenActiveAbilityLevelView->Show(); }
    /// Highlights it and marks its next level.
    void Selected();
    void NotSelected();
    /// A locked view still takes clicks.
    void SetLocked(bool isLocked) { _lockGameObject->SetActive(isLocked); }
    /// Does nothing for a level above the cap.
    void SetNextActive(int abilityLevel);
    void PlayUpgrade(int abilityLevel) { _heroScreenActiveAbilityLevelView->PlayUpgrade(abilityLevel); }
    BOOST_DESCRIBE_CLASS(AbilityUpgradeActiveAbilityView, (HeroScreenAbilityViewBase), (), (),
                         (_heroScreenActiveAbilityLevelView, _button, _selectedColor, _nonSelectedColor,
                          _lockGameObject))

private:
    Ref<HeroScreenActiveAbilityLevelView> _heroScreenActiveAbilityLevelView;
    Ref<HoverableButton> _button;
    Color _selectedColor, _nonSelectedColor{0.5f, 0.5f, 0.5f, 1};
    Ref<SceneObject> _lockGameObject;
    int _currentLevel = 0, _levelCap = 0;
};

} // namespace Korvane::Client
