/*
 * Drives the Hybrid battle controls from signals. Initialization records the resting place of the
 * deck and subscribes; after that, signals slide the deck out and back around a Special, hide the
 * controls at the end of the battle, and allow or forbid the back button. The button itself
 * changes only in UpdateBackButton, which both the signal handler and the regular update call.
 */
#include "client/combat/screen/CombatHybridScreen.h"
#include "client/combat/directors/abilities/HybridAbilityExecutionDirector.h"
#include "client/combat/end/CombatEndedDirector.h"
#include "client/combat/hud/controls/CombatSpeedPresenter.h"
#include "client/combat/hud/moves/MovesCounterContainerView.h"
#include "client/combat/scene/HybridCombatSignals.h"
#include "engine/animation/tween/Tween.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

/// The deck leaves slowly enough for the Special's card to be seen bursting.
static constexpr double DeckLeaveSeconds = 0.5, DeckReturnSeconds = 0.2;

void CombatHybridScreen::InitializeInternal() {
    _combatSpeedPresenter->Initialize(State().CombatSpeedModel);
    // Recorded before the subscriptions, since the deck returns to this position after each
    // Special.
    _deckInitialPosition = _deckTransform->position;
    Listen(_skipTurnButton->Clicked, [this] { SkipTurn(); });
    // Matches the initial value of _isBackAllowed, so the button stays off until a signal allows
    // it.
    BackButton().interactable = false;
    _signals->Add<UltimateAbilitySignal>([this](const auto& signal) { OnUltimateAbility(signal.EnableUi); });
    _signals->Add<HybridCombatEndedSignal>([this](auto&) { OnCombatEnded(); });
    _signals->Add<HybridCombatBackStateSignal>([this](const auto& signal) {
        _isBackAllowed = signal.Enable;
        UpdateBackButton();
    });
}

void CombatHybridScreen::Terminate() {
    // Dropped before the base class shuts down, so no signal reaches a screen that is being torn
    // down.
    _signals.reset();
    CombatScreenBase::Terminate();
}

void CombatHybridScreen::SkipTurn() const { _movesCounterContainer->SkipTurn(); }

void CombatHybridScreen::OnUltimateAbility(bool enableUi) const {
    for (const auto& control : _disableObjectsOnUltimate) control->SetActive(enableUi);
    // A return may begin while the deck is still leaving, and two tweens would compete for the
    // same position.
    KillTweens(*_deckTransform);
    if (enableUi)
        Tween::To(*_deckTransform, &Transform::position, _deckInitialPosition, DeckReturnSeconds);
    else
        Tween::To(*_deckTransform, &Transform::position, _deckOutsidePosition, DeckLeaveSeconds,
                  {.ease = Ease::InExpo});
}

void CombatHybridScreen::OnCombatEnded() const {
    CloseDetails();
    for (auto* control : {&*_deckTransform, &_skipTurnButton->object(), &BackButton().object(), &*HealthBarsAnchor(),
                          &_movesCounterContainer->object(), &*_lowerLeftContainer, &*_roomIndicatorView})
        control->SetActive(false);
}

/// The button goes off at once, and comes on only some time after its last change.
void CombatHybridScreen::UpdateBackButton() {
    const double now = World::Get().time;
    if (BackButton().interactable == _isBackAllowed) return;
    // With a threshold of 0.3, a button that went off at 10.0 and is allowed again at 10.1 stays
    // off, as only 0.1 seconds have passed. A later update, say at 10.4, turns it on. Going off
    // skips this test.
    if (_isBackAllowed && now - _lastTimeActivatedBackButton < _thresholdToActivateBackButton) return;
    BackButton().interactable = _isBackAllowed;
    _lastTimeActivatedBackButton = now;
}

} // namespace Korvane::Client
