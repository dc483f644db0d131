#pragma once
#include "client/combat/camera/CombatCameraMovement.h"
#include "client/combat/cards/CardSubDirector.h"
#include "client/combat/characters/CharacterEffectsHandler.h"
#include "client/combat/directors/CombatDirectorController.h"
#include "client/combat/input/HybridInput.h"
#include "client/combat/scene/CombatSceneBase.h"
#include "client/foundation/screens/UiId.h"
#include "client/widgets/ParticleSystemPoolable.h"

namespace Korvane::Combat::Hybrid {
class CombatManager;
}

namespace Korvane::Client {

/// A battle in which the teams take turns and play cards.
class CombatHybridScene : public CombatSceneBase {
public:
    BOOST_DESCRIBE_CLASS(CombatHybridScene, (CombatSceneBase), (), (),
                         (_combatCameraMovementViewTemplate, _characterPlayCardFlashEffectTemplate,
                          _characterPlayUltimateCardFlashEffectTemplate))

protected:
    /// The director factories, in the order in which they receive battle events.
    virtual CombatDirectorController::Factories CreateDirectorFactories(Combat::Hybrid::CombatManager& combatManager,
                                                                        const std::string& signature);
    virtual std::unique_ptr<IHybridInputHandler> CreatePlayerInput();

private:
    UiId CombatUiId() const override { return UiId::CombatHybrid; }
    void CreateBattle(std::shared_ptr<Combat::CombatState> combatState, const std::string& signature) override;
    void CreateTeamsLoader();
    void StopBattle() override;

    Task<> ExecutionLoop() override;
    Task<> WaitForInputAndExecuteAbility();
    Task<> ExecuteAbility(Combat::Hybrid::CombatAction action);
    Task<> RunDirectors();
    bool IsWaveCompleted() const { return state().Dungeon.CurrentWave()->IsCompleted(); }
    bool CanExecute(const Combat::Hybrid::CombatAction& action) const;
    void ValidateIfTargetIsAlive();

    Template<CombatCameraMovementView> _combatCameraMovementViewTemplate;
    Template<ParticleSystemPoolable> _characterPlayCardFlashEffectTemplate,
        _characterPlayUltimateCardFlashEffectTemplate;
    std::shared_ptr<Combat::Hybrid::CombatManager> _combatManager;
    std::optional<CardSubDirector> _cardSubDirector;
    std::optional<CharacterEffectsHandler> _characterEffectsHandler;
    std::optional<CombatDirectorController> _combatDirectorController;
    std::optional<HybridInputController> _inputController;
    Subscription _ultimateMeterChanged;
    CancelSource _inputCancellation; // of the latest input request
};

} // namespace Korvane::Client
