/*
 * Fills the ascension panel from a character model: the tier label, the visible containers and the
 * cost of the next tier. Label and costs are refreshed separately. When the same model is set
 * again after an ascension, the costs follow at once, while the label waits for the animation
 * message.
 */
#include "client/heroes/ascension/HeroScreenAscension.h"
#include "client/presentation/triggers/AnimationMessages.h"
#include "client/services/progression/Ascension.h"
#include "client/services/roster/ICharacterService.h"
#include "client/widgets/controls/UiActiveHandler.h"
#include "client/widgets/resources/ResourceCostView.h"

namespace Korvane::Client {

void HeroScreenAscension::Initialize(std::function<void()> onAscendClicked) {
    _animationEvents = _messenger->Subscribe<TriggerAnimationMessage>([this](const auto& message) {
        // A message can come before the first hero is set, and Tier() dereferences the model.
        if (message.TriggerName != "UpdateTier" || !_characterModel) return;
        UpdateTier();
        RefreshRequirements();
    });
    if (onAscendClicked) _clicks = _buttonAscend->Clicked.Subscribe(std::move(onAscendClicked));
}

void HeroScreenAscension::SetCharacterModel(std::shared_ptr<const CharacterModel> model) {
    // The exchange copies the new model in and returns the previous one, so this compares old with
    // new.
    if (std::exchange(_characterModel, model) != model) UpdateTier();
    RefreshRequirements();
}

void HeroScreenAscension::SetInteractability(bool interactable, bool canAscend) {
    _buttonAscend->interactable = interactable;
    _buttonActiveHandler->SetActive(interactable && canAscend);
}

// The message handler captures this panel, so it must not outlive it.
void HeroScreenAscension::Terminate() { _animationEvents = {}, _clicks = {}; }

int HeroScreenAscension::Tier() const {
    // A locked hero counts as tier 1, and the combatant is not read.
    return _characterModel->IsUnlocked() ? _characterModel->PlayerCombatant.Value()->AscensionTier : 1;
}

void HeroScreenAscension::UpdateTier() { _ascensionTier->text = "Tier " + std::to_string(Tier()); }

void HeroScreenAscension::RefreshRequirements() {
    const auto& ascension = _characters->Ascension();
    const bool isMax = ascension.IsAtMaxAscensionTier(Tier()), isLocked = !_characterModel->IsUnlocked();
    _maxTierContainer->SetActive(isMax);
    _lockedContainer->SetActive(isLocked);
    _activeContainer->SetActive(!isMax && !isLocked);
    for (const auto& requirement : _requirements) requirement->object().SetActive(!isMax);
    if (isMax) return;

    const auto materials = ascension.GetNextMaterials(*_characterModel);
    // Materials and cost views are paired by index; at() throws if there are more materials than
    // views.
    for (std::size_t i = 0; i < materials.size(); ++i)
        _requirements.at(i)->Set(_resources->Get(materials[i].ResourceId), materials[i].Amount);
}

} // namespace Korvane::Client
