#pragma once
#include "client/foundation/ui/UiBase.h"
#include "model/heroes/Combatant.h"

namespace Korvane::Client {
using Model::CombatantType;

/// Calls out whose turn it is.
class TurnBanner : public UiBase {
public:
    /// Ends with its animation.
    Task<> PlayAsync(CombatantType turn);
    BOOST_DESCRIBE_CLASS(TurnBanner, (UiBase), (), (), (_animation, _playerTurnAnimationClip, _enemyTurnAnimationClip))

private:
    Ref<TimelinePlayer> _animation;
    std::shared_ptr<const Timeline> _playerTurnAnimationClip, _enemyTurnAnimationClip;
};

} // namespace Korvane::Client
