/*
 * Shows whose turn it is and keeps the row of pips for the player's moves. The presenter, which
 * gets this view in `Construct`, calls the turn and pip methods, while the state of the skip
 * button is polled from it each frame. Using a pip also moves the current mark on, so the
 * presenter only has to pass the index of the move.
 */
#include "client/combat/hud/moves/MovesCounterContainerView.h"
#include "client/combat/hud/moves/MoveAbilityTypeIconComponent.h"
#include "client/combat/hud/moves/MoveCounterView.h"
#include "client/foundation/log/ILog.h"
#include "engine/animation/tween/Tween.h"
#include "engine/ui/controls/Button.h"
#include <fmt/format.h>

namespace Korvane::Client {

static constexpr double SkipIconRotationSeconds = 0.5;
static constexpr float SkipIconEnemyTurnAngle = -180;

void MovesCounterContainerView::Construct(std::shared_ptr<IMovesCounterPresenter> presenter) {
    _movesCounterPresenter = std::move(presenter);
    _movesCounterPresenter->Initialize(*this);
}

void MovesCounterContainerView::LateUpdated() {
    // Asked every frame because the presenter sends no notice when its answer changes.
    _skipTurnGameObject->Get<Button>()->interactable = _movesCounterPresenter->OffersSkipTurn();
}

// ---- turns

void MovesCounterContainerView::Show(bool isPlayerTurn, bool isEnemyTurn) const {
    // The button stays visible during the enemy's turn, with its icon turned and its text hidden.
    _skipTurnGameObject->SetActive(isPlayerTurn || isEnemyTurn);
    _playerBanner->SetActive(isPlayerTurn);
    _enemyBanner->SetActive(isEnemyTurn);
}

void MovesCounterContainerView::SetEnemyTurn() {
    Show(false, true);
    SetSkipTurnTextActive(false);
    RotateSkipTurnIcon(SkipIconEnemyTurnAngle);
}

void MovesCounterContainerView::SetPlayerTurn() {
    Show(true, false);
    // The text returns only when the icon has finished turning back, whereas `SetEnemyTurn` hides
    // it before the turn begins.
    RotateSkipTurnIcon(0, {*this, [this] { SetSkipTurnTextActive(true); }});
}

void MovesCounterContainerView::RotateSkipTurnIcon(float angle, Callback onDone) const {
    // Otherwise two tweens could pull at the same angle, and one left from the player's turn could
    // still show the text during the enemy's.
    KillTweens(*_skipTurnIcon);
    Tween::To(*_skipTurnIcon, SubField{&Transform::angles, &vec3::z}, angle, SkipIconRotationSeconds,
              {.ease = Ease::OutBack, .completed = std::move(onDone)});
}

// ---- pips

void MovesCounterContainerView::SetMovesCounter(int maxMoves, int deadCharacters) {
    // The row only grows. Pips are reused for later turns, so calling this again with the same sum
    // creates none.
    while (std::ssize(_playerMoves) < maxMoves + deadCharacters) {
        auto& pip = Copy(*_moveCounterPrefab, _playerCounters);
        pip.object().tag = fmt::format("PlayerTeamMove{0}", _playerMoves.size());
        _playerMoves.push_back(pip);
    }
    _playerCounters->SetActive(!_playerMoves.empty());
    for (int index = 0; index < std::ssize(_playerMoves); ++index) {
        auto& pip = *_playerMoves[index];
        // With 3 moves and 1 fallen hero, pip 0 is disabled, pip 1 is current, and pips 2 and 3
        // are free. With no moves left, none is current.
        if (index < deadCharacters)
            pip.SetDisabledMoveCounter();
        else
            index == deadCharacters ? pip.SetCurrentMoveCounter() : pip.Initialize();
    }
}

void MovesCounterContainerView::SelectedCard(int index, std::shared_ptr<const Sprite> icon,
                                             std::optional<vec3> fromPosition) {
    const auto pip = UsePip(index);
    if (!pip) return;
    if (!fromPosition) return pip->SelectedCard(icon);
    // The pip looks free until the icon lands, although the next one is already current.
    _moveAbilityTypeIconComponent->MoveIcon(icon, *fromPosition, pip->object().WorldPosition(),
                                            {*pip, [pip, icon] { pip->SelectedCard(icon); }});
}

void MovesCounterContainerView::SwitchedCard(int index) {
    if (const auto pip = UsePip(index)) pip->SwitchedCard();
}

/// Passes the mark of the current move on to the next pip. An index without a pip is logged.
Ref<MoveCounterView> MovesCounterContainerView::UsePip(int index) const {
    // Signed, so that the comparisons with `index` also work for negative values.
    const int count = _playerMoves.size();
    if (index < 0 || index >= count) {
        Log::Instance().Error("Index out of range accessing collection _playerMoves: " +
                              fmt::format("Expected {0}, found count {1}", index, count));
        return {};
    }
    // Takes the current mark off; the caller then fills the pip. After the last pip there is
    // nothing to pass the mark to.
    _playerMoves[index]->Initialize();
    if (index + 1 < count) _playerMoves[index + 1]->SetCurrentMoveCounter();
    return _playerMoves[index];
}

} // namespace Korvane::Client
