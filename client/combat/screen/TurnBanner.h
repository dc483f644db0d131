#pragma once
#include "client/foundation/screens/UiBase.h"
#include "model/heroes/Combatant.h"

namespace Korvane::Client {
using Model::CombatantType;

/// Announces whose turn it is.
class TurnBanner : public UiBase {
public:
    /// Completes when the animation ends.
    Task<> PlayAsync(CombatantType turn);
    BOOST_DESCRIBE_CLASS(TurnBanner, (UiBase), (), (), (_animation, _playerTurnAnimationClip, _enemyTurnAnimationClip))

private:
    Ref<TimelinePlayer> _animation;
    std::shared_ptr<const Timeline> _playerTurnAnimationClip, _enemyTurnAnimationClip;
};

/// The object that announces a side's turn. Not used by the app.
struct TurnBannerContainer {
    Ref<SceneObject> Container;
    CombatantType Turn{};
};

} // namespace Korvane::Client
