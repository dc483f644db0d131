#pragma once
#include "client/combat/hud/moves/MovesCounterPresenter.h"
#include "engine/scene/Callback.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
class MoveAbilityTypeIconComponent;
class MoveCounterView;

/// The moves of the player's turn, the plate of the enemy's turn, and the look of the skip button. It listens from its
/// injection on, also while it is inactive. Its pips are tagged "PlayerTeamMove0" and so on.
class MovesCounterContainerView : public Component, public IMovesCounterContainerView {
public:
    void Construct(std::shared_ptr<IMovesCounterPresenter> presenter);
    void SkipTurn() const { _movesCounterPresenter->SkipTurn(); }
    void SetSkipTurnTextActive(bool isActive) const { _skipTurnText->SetActive(isActive); }

    void Hide() override { Show(false, false); }
    void SetEnemyTurn() override;
    void SetPlayerTurn() override;
    void SetMovesCounter(int maxMoves, int deadCharacters) override;
    void SelectedCard(int index, std::shared_ptr<const Sprite> icon, std::optional<vec3> fromPosition) override;
    void SwitchedCard(int index) override;

    BOOST_DESCRIBE_CLASS(MovesCounterContainerView, (Component), (), (),
                         (_skipTurnGameObject, _skipTurnIcon, _skipTurnText, _enemyBanner, _playerBanner,
                          _playerCounters, _moveAbilityTypeIconComponent, _moveCounterPrefab))

private:
    void LateUpdated() override;
    void Show(bool isPlayerTurn, bool isEnemyTurn) const;
    void RotateSkipTurnIcon(float angle, Callback onDone = {}) const;
    Ref<MoveCounterView> UsePip(int index) const;

    Ref<SceneObject> _skipTurnGameObject, _skipTurnIcon, _skipTurnText;
    Ref<SceneObject> _enemyBanner, _playerBanner;
    Ref<SceneObject> _playerCounters; // a row inside the player's banner
    Ref<MoveAbilityTypeIconComponent> _moveAbilityTypeIconComponent;
    Template<MoveCounterView> _moveCounterPrefab;
    std::shared_ptr<IMovesCounterPresenter> _movesCounterPresenter;
    std::vector<Ref<MoveCounterView>> _playerMoves;
};

} // namespace Korvane::Client
