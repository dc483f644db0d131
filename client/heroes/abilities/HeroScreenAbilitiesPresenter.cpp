/*
 * Fills its containers with a hero's abilities and shows those whose type is selected.
 * `Initialize` connects the selection and the messages; `Set` then gives the containers their
 * states and icons and goes back to the first type. After that a message redraws only the level
 * bars, with levels read afresh from the player's combatant.
 */
#include "client/heroes/abilities/HeroScreenAbilitiesPresenter.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/presentation/heroes/CharacterExtensions.h"
#include "client/presentation/triggers/AnimationMessages.h"
#include "client/services/roster/CharacterModel.h"
#include "combat_engine/state/AbilityState.h"
#include "common/container/ServiceLocator.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"

namespace Korvane::Client {

std::vector<Combat::AbilityState> CreateAbilityStates(const CharacterModel& hero, AbilityType type) {
    const auto& abilities = *ServiceLocator<Gateway::ApiGatewayClient>::Service().Blueprints().AbilityRepository;
    const auto& combatant = hero.PlayerCombatant.Value();
    std::vector<Combat::AbilityState> states;
    // The ids come from the blueprint, so a hero without a combatant still gets a state for each
    // ability, at level 1.
    for (const auto& id : GetAbilityIds(*hero.Blueprint, type))
        states.emplace_back(abilities.Get(id), combatant ? combatant->GetAbilityLevel(id) : 1);
    return states;
}

void HeroScreenAbilitiesPresenter::Initialize(decltype(AbilityViewDelegates::OnClick) onClick) {
    _animationEvents = _messenger->Subscribe<TriggerAnimationMessage>([this](const auto& message) {
        // The message can come before the first `Set`, when there is no hero to read.
        if (message.TriggerName == "UpdateAbilityLevel" && _characterModel) UpdateAbilityLevels();
    });
    Listen(_abilityTypeSelection->SelectionChanged, [this](AbilityType type) {
        for (const auto& container : _abilityContainers) container->Show(container->AbilityType() == type);
    });
    _onClickDelegate = std::move(onClick);
    // Comes last because it raises `SelectionChanged` at once, and the listener above must be
    // there to show the right container.
    _abilityTypeSelection->Initialize();
}

void HeroScreenAbilitiesPresenter::Set(std::shared_ptr<const CharacterModel> characterModel) {
    _characterModel = std::move(characterModel);
    for (const auto& container : _abilityContainers) Fill(*container);
    _abilityTypeSelection->SetCurrent(0);
}

void HeroScreenAbilitiesPresenter::Fill(HeroScreenAbilitiesContainerBase& container) {
    const auto type = container.AbilityType();
    const auto icons = _iconsLoader->LoadAbilityIcons(*_characterModel->Blueprint, type);
    // The delegate is looked up at the click, so views that were filled earlier go quiet once
    // `Terminate` has emptied it.
    const auto onClick = [this](HeroScreenAbilityViewBase& view, const Combat::AbilityState& state) {
        if (state.Ability->Type == AbilityType::Active && _onClickDelegate) _onClickDelegate(view, state);
    };
    auto* actives = dynamic_cast<HeroScreenActiveAbilitiesContainer*>(&container);
    // Has to precede `Set`, which draws the level bars with this cap.
    if (actives) actives->LevelCap = LevelCap();
    // The states are a temporary, which is enough because each view keeps its own copy.
    container.Set(CreateAbilityStates(*_characterModel, type), icons, {.OnClick = onClick});
    const auto& combatant = _characterModel->PlayerCombatant.Value();
    // Has to follow `Set`, which makes the views to lock. Two entries in `AbilityLevels` open the
    // first two views; without a combatant or levels all are locked.
    if (actives)
        actives->SetAbilitiesAvailable(combatant && combatant->AbilityLevels ? combatant->AbilityLevels->size() : 0);
}

// Works on the views that are there, so their icons, delegates and locks stay as they are.
void HeroScreenAbilitiesPresenter::UpdateAbilityLevels() {
    const auto found =
        std::ranges::find(_abilityContainers, AbilityType::Active, [](const auto& it) { return it->AbilityType(); });
    if (found == _abilityContainers.end()) throw InvalidOperationException("The panel has no active abilities.");
    auto& actives = dynamic_cast<HeroScreenActiveAbilitiesContainer&>(**found);
    actives.LevelCap = LevelCap();
    actives.SetAbilityLevels(CreateAbilityStates(*_characterModel, AbilityType::Active));
}

int HeroScreenAbilitiesPresenter::LevelCap() const {
    return _characterModel->IsUnlocked() ? _characterModel->PlayerCombatant.Value()->AscensionTier : 1;
}

void HeroScreenAbilitiesPresenter::Terminate() {
    _onClickDelegate = {};
    _animationEvents = {};
}

} // namespace Korvane::Client
