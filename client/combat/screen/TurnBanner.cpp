/*
 * Plays the sound and the animation that announce a turn. PlayAsync is no coroutine itself, so the
 * sound is posted as soon as it is called, even before the returned task is awaited.
 */
#include "client/combat/screen/TurnBanner.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/tasks/TaskHelper.h"

namespace Korvane::Client {

Task<> TurnBanner::PlayAsync(CombatantType turn) {
    const bool isPlayerTurn = turn == CombatantType::Player;
    AudioWrapper::Instance().PostEvent(isPlayerTurn ? "ui_battle_turn_player_end" : "ui_battle_turn_enemy_end");
    _animation->timeline = isPlayerTurn ? _playerTurnAnimationClip : _enemyTurnAnimationClip;
    return Client::PlayAsync(*_animation);
}

} // namespace Korvane::Client
