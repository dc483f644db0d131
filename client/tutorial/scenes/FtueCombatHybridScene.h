/*
 * Adds to the shared tutorial scene what a Hybrid battle needs: cards, ultimate effects, its own
 * choice of heroes and the skip dialog. The services arrive through Construct and the templates
 * are exposed to reflection, while the battle's own objects are filled in by CreateBattle and the
 * dialog by a press on skip.
 */
#pragma once
#include "client/combat/camera/CombatCameraMovement.h"
#include "client/combat/characters/CharacterEffectsHandler.h"
#include "client/foundation/screens/UiId.h"
#include "client/tutorial/directors/FtueCardSubDirector.h"
#include "client/tutorial/scenes/FtueCombatSceneBase.h"
#include "client/widgets/ParticleSystemPoolable.h"

namespace Korvane::Client {
class IPlayerProfileService;
class LabyrinthService;

/// The scripted Hybrid battle. Its heroes are those that the step's `ForceGoToFtueCombat` names. The player can skip
/// it.
///
/// From the first turn on its combatants are tagged "PlayerCharacter0", "NpcCharacter0" and so on, and their ultimate
/// meters "PlayerCharacterHealthBar0", "NpcCharacterHealthBar0".
class FtueCombatHybridScene : public FtueCombatSceneBase<FtueHybridMode> {
public:
    // Must come before the battle is created, for SelectCombatState and Skip use these pointers
    // unchecked.
    void Construct(IPlayerProfileService& playerProfileService, LabyrinthService& labyrinthService) {
        _playerProfileService = &playerProfileService, _labyrinthService = &labyrinthService;
    }
    BOOST_DESCRIBE_CLASS(FtueCombatHybridScene, (FtueCombatSceneBase<FtueHybridMode>), (), (),
                         (_combatCameraMovementViewTemplate, _characterPlayCardFlashEffectTemplate,
                          _characterPlayUltimateCardFlashEffectTemplate))

private:
    UiId CombatUiId() const override { return UiId::CombatHybrid; }
    std::shared_ptr<Combat::CombatState> SelectCombatState(std::shared_ptr<Combat::CombatState> signedState) override;
    void CreateBattle(std::shared_ptr<Combat::CombatState> combatState, const std::string& signature) override;
    // Also called by Skip, while the scene itself goes on until Terminate.
    void StopScript() override;

    FtueDirectorInputs GetDirectorInputs() override;
    void SetWaveStartedDirector(const WaveStartedBlueprint& blueprint) override;
    void SetTurnStartedDirector(const TurnStartedBlueprint& blueprint) override;
    void SetAbilityExecutionDirector(const AbilityExecutionBlueprint& blueprint) override;
    void SetCombatEndedDirector(const CombatEndedBlueprint& blueprint) override;
    void OnWaveEnd() override;
    bool ExecuteCardBehaviour(const FtueStepBehaviour& behaviour) override;
    Routine OnCardRemoveDelayed(FtueCardPtr card);

    Task<> ShowSkipDialog();
    void Skip();
    void GoToMain() override;

    // Borrowed; both services must outlive the scene.
    IPlayerProfileService* _playerProfileService = nullptr;
    LabyrinthService* _labyrinthService = nullptr;
    Template<CombatCameraMovementView> _combatCameraMovementViewTemplate;
    Template<ParticleSystemPoolable> _characterPlayCardFlashEffectTemplate,
        _characterPlayUltimateCardFlashEffectTemplate;

    Ref<CombatCameraMovementView> _combatCameraMovementView;
    // Empty until CreateBattle, since it needs the combat state. StopScript terminates it but
    // leaves it in place.
    std::optional<FtueCardSubDirector> _cardSubDirector;
    // The teams loader is given a reference to this object, so it is created first; StopScript
    // destroys it.
    std::optional<CharacterEffectsHandler> _characterEffectsHandler;
    Ref<UiBase> _dialog; // the skip confirmation
    // Set once and not cleared: it blocks a second Skip, lets GoToMain through and keeps the
    // tutorial's canvas off.
    bool _isSkipped = false;
};

} // namespace Korvane::Client
