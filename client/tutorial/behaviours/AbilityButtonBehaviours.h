/*
 * Binds each ability button step to the record types that it executes, by passing them to the base
 * constructor. Where a class lists two types, they are either opposites, told apart in OnExecute
 * by the record's type, or two forms of one wait. The same types must have a row in
 * CreateBehaviour's table, or the class is never created there.
 */
#pragma once
#include "client/tutorial/FtueBehaviour.h"

/// Tutorial behaviours for the ability buttons of the Classic battle, which they find by `HideShowAbilityTag`.
namespace Korvane::Client {

class FtueShowHideAbilityBehaviour : public FtueBehaviourBase {
public:
    FtueShowHideAbilityBehaviour()
        : FtueBehaviourBase({FtueStepBehaviourType::HideAbilityButton, FtueStepBehaviourType::ShowAbilityButton}) {}

private:
    void OnExecute() override;
};

// OnExecute passes true for AbilityButtonInteractable alone, so a further type listed here would
// lock the button.
class FtueInteractabilityAbilityBehaviour : public FtueBehaviourBase {
public:
    FtueInteractabilityAbilityBehaviour()
        : FtueBehaviourBase({FtueStepBehaviourType::AbilityButtonInteractable,
                             FtueStepBehaviourType::AbilityButtonNotInteractable}) {}

private:
    void OnExecute() override;
};

class FtueShowAbilityButtonCooldownBehaviour : public FtueBehaviourBase {
public:
    FtueShowAbilityButtonCooldownBehaviour() : FtueBehaviourBase({FtueStepBehaviourType::ShowAbilityButtonCooldown}) {}

private:
    void OnExecute() override;
};

class FtueWaitForAbilityButtonPressBehaviour : public FtueBehaviourBase {
public:
    FtueWaitForAbilityButtonPressBehaviour() : FtueBehaviourBase({FtueStepBehaviourType::WaitForAbilityButtonPress}) {}

private:
    void OnExecute() override;
};

/// Created only once the awaited ability has been selected.
class FtueWaitForSelectAbilityBehaviour : public FtueBehaviourBase {
public:
    // Serves both waits without telling them apart, because the check of the selected ability is
    // done before creation.
    FtueWaitForSelectAbilityBehaviour()
        : FtueBehaviourBase(
              {FtueStepBehaviourType::WaitForSelectAbility, FtueStepBehaviourType::WaitForSelectAnyAbility}) {}

private:
    void OnExecute() override { GoToNextBehaviour(); }
};

} // namespace Korvane::Client
