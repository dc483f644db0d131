/*
 * Queues strip commands and plays each as a tween on a pooled icon. LateUpdated starts the next
 * command only when the previous tween has ended. Icons travel between _activeIcons, indexed by
 * slot, and _inactiveIcons, the free pool. Clear fills both lists, so it has to run before the
 * first command.
 */
#include "client/combat/hud/turn_order/TurnOrderPresenter.h"
#include "client/presentation/heroes/IconLoaders.h"
#include "combat_engine/state/CombatantState.h"

namespace Korvane::Client {

void TurnOrderPresenter::Refresh(const TurnOrderMovementCommands& commands) {
    object().SetActive(true);
    _movementCommands.insert(_movementCommands.end(), commands.begin(), commands.end());
}

void TurnOrderPresenter::Clear() {
    _movementCommands.clear();
    for (const auto& icon : _icons) icon->Clear(*_startPosition);
    _inactiveIcons = _icons;
    _activeIcons.assign(_targetPositions.size(), {});
    object().SetActive(false);
}

void TurnOrderPresenter::LateUpdated() {
    if (_movementCommands.empty() || _running.running()) return;
    const auto command = _movementCommands.front();
    _movementCommands.pop_front();
    _running = Play(command);
}

Tween TurnOrderPresenter::Play(const TurnOrderMovementCommand& command) {
    using enum TurnOrderMovementCommandType;
    if (command.Type == Enter) return PlayEnter(command.CombatantState, command.CurrentIndex);
    // Anything but Enter needs an occupied slot, because the icon taken out here is used without a
    // check.
    const auto icon = std::exchange(_activeIcons.at(command.CurrentIndex), {});
    if (command.Type == Move) {
        _activeIcons.at(command.NextIndex) = icon;
        return icon->MoveTo(*_targetPositions[command.NextIndex]);
    }
    // The icon is still animating when it returns to the pool. That works because no Enter can
    // take it before this command's tween has ended.
    _inactiveIcons.push_back(icon);
    return command.Type == Die ? icon->PlayDeath() : icon->PlayTurnEnded();
}

/// A scripted command may lack its combatant.
Tween TurnOrderPresenter::PlayEnter(const Combat::CombatantState* combatant, int slot) {
    const auto avatar = combatant ? _avatars->Load(combatant->Character->AssetId) : nullptr;
    // With an empty pool the index wraps around to a huge value and at() throws.
    const auto icon = _activeIcons.at(slot) = _inactiveIcons.at(_inactiveIcons.size() - 1);
    _inactiveIcons.pop_back();
    icon->Clear(*_startPosition);
    // Without a combatant the face gets the enemy background and the error avatar.
    icon->Set(combatant && combatant->IsPlayer(), avatar ? avatar : _errorAvatar);
    return icon->MoveTo(*_targetPositions[slot]);
}

} // namespace Korvane::Client
