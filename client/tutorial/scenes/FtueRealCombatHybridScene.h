#pragma once
#include "client/combat/scene/CombatHybridScene.h"

namespace Korvane::Client {
struct FtueStepBehaviour;

/// An ordinary Hybrid battle without a close button. It ends at the `Location` of the behaviour that jumped to it.
class FtueRealCombatHybridScene : public CombatHybridScene {
public:
    using CombatHybridScene::Initialize;
    Routine Initialize(std::shared_ptr<CombatSceneContext> context) override;
    BOOST_DESCRIBE_CLASS(FtueRealCombatHybridScene, (CombatHybridScene), (), (), ())

private:
    void OnBattleStarted() override;
    /// Throws an ArgumentOutOfRangeException for a location that is no exit.
    void GoToMain() override;

    const FtueStepBehaviour* _behaviour = nullptr;
};

} // namespace Korvane::Client
