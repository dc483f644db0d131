/*
 * Switches the parts of a pip on and off to show the state of its move. Every change of state goes
 * through `SetState`, which sets all the parts at once, so nothing of the previous state stays
 * visible.
 */
#include "client/combat/hud/moves/MoveCounterView.h"
#include "engine/animation/tween/Tween.h"

namespace Korvane::Client {

static constexpr float PipPulseScale = 1.18f;
static constexpr double PipPulseSeconds = 0.45;

// `None` matches neither comparison and so hides both icons.
void EmptyMoveCounterView::Initialize(CardInteractionType type) {
    _selectedCardIcon->SetActive(type == CardInteractionType::SelectedCard);
    _switchedCardsIcon->SetActive(type == CardInteractionType::SwitchedCard);
}

void MoveCounterView::Created() {
    // Runs endlessly from creation on; `SetState` only shows or hides the pulsing mark.
    Tween::To(*_currentMoveCounter, &Transform::scale, vec3(PipPulseScale), PipPulseSeconds,
              {.ease = Ease::InOutSine, .loops = TweenOptions::Endless, .pingPong = true});
}

void MoveCounterView::SelectedCard(std::shared_ptr<const Sprite> icon) {
    _emptyMoveCounter->SetIcon(std::move(icon));
    SetState(false, false, CardInteractionType::SelectedCard);
}

void MoveCounterView::SwitchedCard() { SetState(false, false, CardInteractionType::SwitchedCard); }

void MoveCounterView::SetState(bool isCurrent, bool isDisabled, CardInteractionType usedFor) {
    _currentMoveCounter->SetActive(isCurrent);
    _disabledMoveCounter->SetActive(isDisabled);
    _emptyMoveCounter->Initialize(usedFor);
    // Only a used move plays the fill; resetting a pip to free, current or disabled doesn't.
    if (usedFor != CardInteractionType::None) _filledAnimation->Play();
}

} // namespace Korvane::Client
