#pragma once
#include "client/combat/hud/turn_order/TurnOrderCharacterIcon.h"
#include "client/combat/hud/turn_order/TurnOrderMovementCommand.h"
#include <deque>

namespace Korvane::Client {
class CharacterAvatarIconLoader;

/// The strip that shows the coming turns. It plays its commands one at a time.
class TurnOrderPresenter : public Component {
public:
    void Construct(const CharacterAvatarIconLoader& avatars) { _avatars = &avatars; }
    int NumSlots() const { return int(_targetPositions.size()); }
    /// Shows the strip and queues the commands.
    void Refresh(const TurnOrderMovementCommands& commands);
    /// Ends all commands, and empties and hides the strip. Call it once before the first `Refresh`.
    void Clear();
    /// Absent while the slot is empty.
    Ref<TurnOrderCharacterIcon> IconAt(int slot) const { return _activeIcons.at(slot); }
    BOOST_DESCRIBE_CLASS(TurnOrderPresenter, (Component), (), (),
                         (_targetPositions, _startPosition, _icons, _errorAvatar))

private:
    void LateUpdated() override;
    Tween Play(const TurnOrderMovementCommand& command);
    Tween PlayEnter(const Combat::CombatantState* combatant, int slot);

    std::vector<Ref<SceneObject>> _targetPositions;
    Ref<SceneObject> _startPosition;
    std::vector<Ref<TurnOrderCharacterIcon>> _icons; // at least one for each slot
    std::shared_ptr<const Sprite> _errorAvatar;
    const CharacterAvatarIconLoader* _avatars = nullptr;

    std::vector<Ref<TurnOrderCharacterIcon>> _activeIcons, _inactiveIcons;
    std::deque<TurnOrderMovementCommand> _movementCommands;
    Tween _running;
};

} // namespace Korvane::Client
