#pragma once
#include "client/tutorial/FtueDirectorRecords.h"
#include "model/heroes/Combatant.h"

/// What one step of a scripted battle shows. An `AddCombatDirector` behaviour holds one of these.
namespace Korvane::Client {

// ---- the parts that both modes share

struct FtueWaveStartedDirectorBlueprint : FtueCombatDirectorBlueprint {
    int CurrentWaveIndex = 0;
    bool WaitForLandingAbility = false; // the heroes stay hidden until it is played
    std::string EnvironmentId;
    BOOST_DESCRIBE_CLASS(FtueWaveStartedDirectorBlueprint, (FtueCombatDirectorBlueprint),
                         (CurrentWaveIndex, WaitForLandingAbility, EnvironmentId), (), ())
};

struct FtueAbilityExecutionDirectorBlueprint : FtueCombatDirectorBlueprint {
    std::vector<FtueAbilityEffect> FtueAbilityEffects;
    std::vector<Client::FtueBuffEffect> FtueBuffEffect;
    BOOST_DESCRIBE_CLASS(FtueAbilityExecutionDirectorBlueprint, (FtueCombatDirectorBlueprint),
                         (FtueAbilityEffects, FtueBuffEffect), (), ())
};

struct FtueCombatEndedDirectorBlueprint : FtueCombatDirectorBlueprint {
    bool ShowWinRewardScreen = false;
    std::vector<FtueCombatEndReward> Rewards; // only shown, never granted
    BOOST_DESCRIBE_CLASS(FtueCombatEndedDirectorBlueprint, (FtueCombatDirectorBlueprint),
                         (ShowWinRewardScreen, Rewards), (), ())
};

// ---- Classic

struct FtueClassicCombatInitializedDirectorBlueprint : FtueCombatDirectorBlueprint {
    BOOST_DESCRIBE_CLASS(FtueClassicCombatInitializedDirectorBlueprint, (FtueCombatDirectorBlueprint), (), (), ())
};

struct FtueClassicWaveStartedDirectorBlueprint : FtueWaveStartedDirectorBlueprint {
    BOOST_DESCRIBE_CLASS(FtueClassicWaveStartedDirectorBlueprint, (FtueWaveStartedDirectorBlueprint), (), (), ())
};

struct FtueClassicTurnStartedDirectorBlueprint : FtueCombatDirectorBlueprint {
    Guid CurrentCharacterGuid;
    std::vector<FtueTurnStartedOrderList> TurnOrderList;
    BOOST_DESCRIBE_CLASS(FtueClassicTurnStartedDirectorBlueprint, (FtueCombatDirectorBlueprint),
                         (CurrentCharacterGuid, TurnOrderList), (), ())
};

struct FtueClassicAbilityExecutionDirectorBlueprint : FtueAbilityExecutionDirectorBlueprint {
    Guid AbilityGuid, CurrentCharacterGuid, SelectedCharacterGuid;
    std::vector<Guid> TargetCharacterGuid;
    BOOST_DESCRIBE_CLASS(FtueClassicAbilityExecutionDirectorBlueprint, (FtueAbilityExecutionDirectorBlueprint),
                         (AbilityGuid, CurrentCharacterGuid, SelectedCharacterGuid, TargetCharacterGuid), (), ())
};

struct FtueClassicCombatEndedDirectorBlueprint : FtueCombatEndedDirectorBlueprint {
    BOOST_DESCRIBE_CLASS(FtueClassicCombatEndedDirectorBlueprint, (FtueCombatEndedDirectorBlueprint), (), (), ())
};

// ---- Hybrid

struct FtueHybridCombatInitializedDirectorBlueprint : FtueCombatDirectorBlueprint {
    BOOST_DESCRIBE_CLASS(FtueHybridCombatInitializedDirectorBlueprint, (FtueCombatDirectorBlueprint), (), (), ())
};

struct FtueHybridWaveStartedDirectorBlueprint : FtueWaveStartedDirectorBlueprint {
    BOOST_DESCRIBE_CLASS(FtueHybridWaveStartedDirectorBlueprint, (FtueWaveStartedDirectorBlueprint), (), (), ())
};

struct FtueHybridTurnStartedDirectorBlueprint : FtueCombatDirectorBlueprint {
    Model::CombatantType CombatantType{};
    bool ShowTurnBanner = false;
    BOOST_DESCRIBE_CLASS(FtueHybridTurnStartedDirectorBlueprint, (FtueCombatDirectorBlueprint),
                         (CombatantType, ShowTurnBanner), (), ())
};

struct FtueHybridAbilityExecutionDirectorBlueprint : FtueAbilityExecutionDirectorBlueprint {
    FtueCardPtr Card;
    FtueCharacterPtr CurrentCharacter, SelectedCharacter;
    std::vector<FtueCharacterPtr> TargetCharacters;
    std::vector<FtueUltimateMeter> UltimateMeter;
    BOOST_DESCRIBE_CLASS(FtueHybridAbilityExecutionDirectorBlueprint, (FtueAbilityExecutionDirectorBlueprint),
                         (Card, CurrentCharacter, SelectedCharacter, TargetCharacters, UltimateMeter), (), ())
};

struct FtueHybridCombatEndedDirectorBlueprint : FtueCombatEndedDirectorBlueprint {
    BOOST_DESCRIBE_CLASS(FtueHybridCombatEndedDirectorBlueprint, (FtueCombatEndedDirectorBlueprint), (), (), ())
};

} // namespace Korvane::Client
