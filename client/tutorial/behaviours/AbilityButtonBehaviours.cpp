/*
 * Executes the tutorial steps that show, lock, cool down or await an ability button. Each finds
 * its button through GetAbilityButton, changes it and moves on, except the press step, which moves
 * on from the click.
 */
#include "client/tutorial/behaviours/AbilityButtonBehaviours.h"
#include "client/combat/hud/classic/AbilityButton.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

// The first button with the tag wins. `purpose` only completes the error text, so that a failed
// step can be told from the others.
static AbilityButton& GetAbilityButton(const FtueStepBehaviour& behaviour, const std::string& purpose) {
    for (const auto& button : World::Get().FindAll<AbilityButton>())
        if (button->object().tag == behaviour.HideShowAbilityTag) return *button;
    throw InvalidOperationException("AbilityButton with tag " + behaviour.HideShowAbilityTag + " not found for use " +
                                    purpose);
}

void FtueShowHideAbilityBehaviour::OnExecute() {
    // ShowAbilityButton yields true and HideAbilityButton false.
    GetAbilityButton(Behaviour(), "in Hide/Show ability button")
        .ShowGraphics(Behaviour().Type == FtueStepBehaviourType::ShowAbilityButton);
    GoToNextBehaviour();
}

void FtueInteractabilityAbilityBehaviour::OnExecute() {
    GetAbilityButton(Behaviour(), "to set interactability of ability button")
        .SetButtonInteractability(Behaviour().Type == FtueStepBehaviourType::AbilityButtonInteractable);
    GoToNextBehaviour();
}

void FtueShowAbilityButtonCooldownBehaviour::OnExecute() {
    GetAbilityButton(Behaviour(), "in Hide/Show ability button cooldown")
        .SetCooldown(Behaviour().AbilityButtonCooldown);
    GoToNextBehaviour();
}

void FtueWaitForAbilityButtonPressBehaviour::OnExecute() {
    // Nothing advances when this returns; the tutorial stays on the step until the button reports
    // a click.
    GetAbilityButton(Behaviour(), "in ability button press").SetupWaitForClick(Callback(*this, [this] {
        GoToNextBehaviour(true);
    }));
}

} // namespace Korvane::Client
